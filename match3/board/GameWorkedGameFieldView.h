#pragma once
#include "framework/container/Dependency.h"
#include "match3/board/BoardShapes.h"
#include "match3/board/IGameWorkedGameFieldView.h"

namespace Tallow {

class FieldCommandsPlayer;
class GoalsView;
class TutorialController;

/// The board on the screen.
class GameWorkedGameFieldView : public Component, public IGameWorkedGameFieldView, public IDependent {
public:
    GameWorkedGameFieldView();
    ~GameWorkedGameFieldView() override;

    SceneObject& Transform() override { return Object(); }
    Matrix2D<Handle<ISlotView>>& SlotViews() override { return _slotViews; }
    Matrix2D<Handle<ICellView>>& CellViews() override { return _cellViews; }
    MoveOrders& MoveOrder() override { return _moveOrder; }
    OrderedMap<int, std::string>& RemovingTriggerOrder() override { return _removingTriggerOrder; }
    OrderedMap<Index2D, std::shared_ptr<ISlotGenerator>>& SlotGenerators() override { return _slotGenerators; }
    std::vector<Handle<ISlotView>>& HelpSlots() override { return _helpSlots; }
    Index2D FieldDimensions() const override { return {int(fieldDimensions->x), int(fieldDimensions->y)}; }
    SceneObject& SlotsTransform() override { return *slotsContainer.Value; }
    SceneObject& CellsTransform() override { return *cellsContainer.Value; }

    bool IsActiveIndex(Index2D index) override;
    bool IsGoalTarget(const SlotRemoved& slot) override;
    bool IsGoalTarget(CellType cellType, const glm::vec3& position, bool withAnimate) override;
    void IterateGoal(GameMode mode, int id) override;

    TaskScope& PlaybackTasks() override { return _playback; }
    void SetCommandProvider(QuillEngine::ReadableCommands& commands) override;
    QuillEngine::ReadableCommands* GetCommandProvider() override { return _commands; }
    void Pause() override;
    void Resume() override;
    bool HasActiveWork() const;
    bool IsLocked() const override { return _isLocked || HasActiveWork(); }
    void Lock() override;
    void Unlock() override;
    void Touch(Index2D index) override;
    void OnUserAction() override;
    void BuildBack(const OrderedMap<Index2D, QuillEngine::CreatableCell>& cells) override;
    void Dispose() override;

    void OnCreated() override;
    void OnUpdate() override;

private:
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    Dependency<Tallow::ShapesContainer> ShapesContainer{this};

    void ClearHelp();
    void RestartHint();
    Task<> Hint();

    Field<glm::vec2> fieldDimensions{this, "FieldDimensions", glm::vec2(12, 9)};
    Field<Handle<SceneObject>> cellsContainer{this, "CellsContainer"}, slotsContainer{this, "SlotsContainer"};

    glm::vec3 _startPosition{0};
    QuillEngine::ReadableCommands* _commands = nullptr; // of the level's engine
    std::unique_ptr<FieldCommandsPlayer> _player;
    Matrix2D<Handle<ISlotView>> _slotViews{12, 9};
    Matrix2D<Handle<ICellView>> _cellViews{12, 9};
    MoveOrders _moveOrder{12, 9};
    OrderedMap<int, std::string> _removingTriggerOrder;
    OrderedMap<Index2D, std::shared_ptr<ISlotGenerator>> _slotGenerators;
    std::vector<Handle<ISlotView>> _helpSlots;
    TaskScope _playback;
    TaskScope _hint; // the time until the next one
    bool _isLocked = false;
};

} // namespace Tallow
