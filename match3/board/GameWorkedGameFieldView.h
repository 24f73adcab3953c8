/*
 * Keeps the state of the board that the works act on: the chips and cells by place, the order of
 * moves, the generators and the chips of the current hint. Most of it is handed out by reference,
 * so callers change the board itself and not a copy. Playback and hint have separate task scopes,
 * and the board counts as locked through either its own flag or work in progress.
 */
#pragma once
#include "framework/container/Dependency.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/IGameWorkedGameFieldView.h"
#include "match3/session/GameFieldCenterPosition.h"
#include "match3/session/hud/GoalsView.h"
#include "match3/session/tutorial/TutorialController.h"

namespace Tallow {

// Declared only, as the header needs no more for a shared pointer; the source file includes the
// full type.
class FieldCommandsPlayer;

/// The board on the screen. It plays the engine's commands, a step each frame, and asks for a hint when the
/// player is idle.
class GameWorkedGameFieldView : public Component, public IGameWorkedGameFieldView, public IDependent {
public:
    SceneObject& Transform() override { return Object(); }
    Matrix2D<Handle<ISlotView>>& SlotViews() override { return _slotViews; }
    Matrix2D<Handle<ICellView>>& CellViews() override { return _cellViews; }
    MoveOrders& MoveOrder() override { return _moveOrder; }
    OrderedMap<int, std::string>& RemovingTriggerOrder() override { return _removingTriggerOrder; }
    OrderedMap<Index2D, std::shared_ptr<ISlotGenerator>>& SlotGenerators() override {
        return _slotGenerators;
    }
    std::vector<Handle<ISlotView>>& HelpSlots() override { return _helpSlots; }
    // Comes from the scene's field, not from the constants that size the matrices.
    Index2D FieldDimensions() const override { return GameUtils::ToIndex(fieldDimensions); }
    SceneObject& SlotsTransform() override { return *slotsContainer.Value; }
    SceneObject& CellsTransform() override { return *cellsContainer.Value; }

    bool IsActiveIndex(Index2D index) override;
    bool IsGoalTarget(const SlotRemoved& slot) override;
    bool IsGoalTarget(CellType cellType, const glm::vec3& position, bool withAnimate) override;
    void IterateGoal(GameMode mode, int id) override;

    TaskScope& PlaybackTasks() override { return _playback; }
    void SetCommandProvider(QuillEngine::ReadableCommands& commands) override;
    QuillEngine::ReadableCommands* GetCommandProvider() override;
    void Pause() override;
    void Resume() override;
    bool HasActiveWork() const;
    // Unlock alone doesn't make this false: while the player has active work, the board remains
    // locked.
    bool IsLocked() const override { return _isLocked || HasActiveWork(); }
    void Lock() override;
    void Unlock() override;
    void Touch(Index2D index) override;
    void OnUserAction() override;
    void RestartHint() override;
    void BuildBack(const OrderedMap<Index2D, QuillEngine::CreatableCell>& cells) override;
    void Dispose() override;

    /// Of the frame that the board stands in, as long as it hasn't been centred.
    glm::vec2 WorldSize() const { return glm::abs(glm::vec2(Object().Position())) * 2.f; }
    /// The board freezes into a picture, which fades.
    void Hide() { Tasks().Run(FadeOut()); }

    void OnCreated() override;
    void OnUpdate() override;
    // Disabling the board cancels playback and countdown but keeps the views and the player, which
    // only Dispose clears.
    void OnDisabled() override { StopPlaying(); }

private:
    // The types are qualified because each member bears the name of its own class and would hide
    // it.
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    Dependency<Tallow::GameFieldCenterPosition> GameFieldCenterPosition{this};

    /// Ends all that would go on by itself.
    void StopPlaying();
    void ClearHelp();
    Task<> Hint();
    Task<> FadeOut();

    // The frame in cells in which BuildBack centres the level.
    Field<glm::vec2> fieldDimensions{this, "FieldDimensions", glm::vec2(12, 9)};
    Field<Handle<SceneObject>> cellsContainer{this, "CellsContainer"}, slotsContainer{this, "SlotsContainer"};
    Field<Handle<SceneObject>> selection{this, "Selection"}; // marks the chip that was touched last

    // Taken once in OnCreated. BuildBack adds its shift to this and not to the present position,
    // so repeated builds don't drift.
    glm::vec3 _startPosition{0};
    // Null until a command provider is set and again after Dispose, so each use tests it first.
    std::shared_ptr<FieldCommandsPlayer> _player;
    // A handle may be empty, either because the place is vacant or because its object is gone, so
    // test it before use.
    Matrix2D<Handle<ISlotView>> _slotViews{GameM3Settings::Width, GameM3Settings::Height};
    Matrix2D<Handle<ICellView>> _cellViews{GameM3Settings::Width, GameM3Settings::Height};
    // Lists creation indexes by place. A chip still listed for its place will pass there again,
    // and IsSlotReady holds back its removal unless it has layers or ice.
    MoveOrders _moveOrder{GameM3Settings::Width, GameM3Settings::Height};
    OrderedMap<int, std::string> _removingTriggerOrder;
    OrderedMap<Index2D, std::shared_ptr<ISlotGenerator>> _slotGenerators;
    // Filled from outside through HelpSlots; ClearHelp stops these chips and sets them back in
    // their cells.
    std::vector<Handle<ISlotView>> _helpSlots;
    ComponentTasks _playback{this};
    // Separate from _playback, so that restarting the countdown doesn't cancel what is being
    // played.
    ComponentTasks _hint{this}; // the time until the next one
    bool _isLocked = false;
};

} // namespace Tallow
