#pragma once
#include "engine/commands/CommandsProvider.h"
#include "engine/model/Creatables.h"
#include "engine/model/Matrix2D.h"
#include "match3/board/cells/ICellView.h"
#include "match3/board/slots/ISlotView.h"
#include "platform/core/Delegate.h"

#include <glm/vec3.hpp>

namespace Tallow {

using QuillEngine::GameMode;
using QuillEngine::Index2D;
using QuillEngine::Matrix2D;

/// A chip that is being removed, for the question whether it counts for a goal.
struct SlotRemoved {
    Index2D Index;
    Tallow::SlotType SlotType{};
    std::optional<Tallow::SlotColor> SlotColor;
    int GoalLayer = 0, Layer = 0;
};

/// The hidden chips of a cell that releases them one by one.
class ISlotGenerator {
public:
    virtual ~ISlotGenerator() = default;
    virtual void Add(ISlotView& view) = 0;
    virtual ISlotView& GetSlot() = 0;
};

/// The board on the screen: which view stands where, and in which order chips may enter a cell. The works
/// animate it, the session locks it and feeds it the engine's commands.
class IGameWorkedGameFieldView : public ITransform {
public:
    /// The engine's chips may enter a cell in this order, given by their creation indexes.
    using MoveOrders = Matrix2D<std::vector<int>>;

    /// The views at rest in each place.
    virtual Matrix2D<Handle<ISlotView>>& SlotViews() = 0;
    virtual Matrix2D<Handle<ICellView>>& CellViews() = 0;
    virtual MoveOrders& MoveOrder() = 0;
    /// The removal that took a layer of a chip, by the chip's creation index.
    virtual OrderedMap<int, std::string>& RemovingTriggerOrder() = 0;
    virtual OrderedMap<Index2D, std::shared_ptr<ISlotGenerator>>& SlotGenerators() = 0;
    /// The chips that show a hint just now.
    virtual std::vector<Handle<ISlotView>>& HelpSlots() = 0;
    virtual Index2D FieldDimensions() const = 0;
    virtual SceneObject& SlotsTransform() = 0;
    virtual SceneObject& CellsTransform() = 0;

    /// The level is won, and its closing runs.
    bool InFinalFlow = false;
    bool InFinalBlastActive = false;
    /// A tutorial's step says where the player may touch.
    bool IsTutorialActive = false;
    virtual bool IsActiveIndex(Index2D index) = 0;

    // Questions for the goal panel
    virtual bool IsGoalTarget(const SlotRemoved& slot) = 0;
    virtual bool IsGoalTarget(CellType cellType, const glm::vec3& position, bool withAnimate) = 0;
    virtual void IterateGoal(GameMode mode, int id) = 0;

    /// Holds what works do that nobody awaits: motions, effects, delayed removals. They end with the board.
    virtual TaskScope& PlaybackTasks() = 0;
    virtual void SetCommandProvider(QuillEngine::ReadableCommands& commands) = 0;
    /// None before it was set.
    virtual QuillEngine::ReadableCommands* GetCommandProvider() = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
    /// Also while anything is played.
    virtual bool IsLocked() const = 0;
    virtual void Lock() = 0;
    virtual void Unlock() = 0;
    /// A swipe begins on a cell.
    virtual void Touch(Index2D index) = 0;
    /// The player did something: no hint for a while.
    virtual void OnUserAction() = 0;
    /// The time until a hint begins anew; a chip that he has tapped stays marked.
    virtual void RestartHint() = 0;
    /// Draws the ground under the cells, and centres the board.
    virtual void BuildBack(const OrderedMap<Index2D, QuillEngine::CreatableCell>& cells) = 0;
    virtual void Dispose() = 0;

    /// The player has been idle: a hint is due.
    Event<> OnShowHelp;
    /// All that was queued has been played.
    Event<> OnCommandsReleased;

protected:
    ~IGameWorkedGameFieldView() = default;
};

} // namespace Tallow
