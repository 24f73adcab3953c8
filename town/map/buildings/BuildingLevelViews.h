#pragma once
#include "platform/motion/ClipPlayer.h"
#include "toolkit/input/InputSystem.h"
#include "town/map/buildings/BuildingsRoot.h"
#include "town/map/buildings/StageParts.h"
#include "town/map/characters/FlippablePositionHolder.h"
#include "town/map/decorations/DecorationController.h"

namespace Tallow {

/// One stage of a building: its pieces, its anchors and the places of its decorations. It comes and goes
/// piece by piece. docs/town.md tells what its template holds.
class BaseBuildingLevelView : public Component, public IDependent, public IClickable {
public:
    glm::vec3 CameraPosition() const { return _cameraMovePosition->Position(); }
    FlippablePosition CharacterWorkingPosition() const { return _characterWorkingPosition->Position(); }
    FlippablePosition NewStagePosition() const { return _newStagePosition->Position(); }
    FlippablePosition AmuletDialoguePosition() const { return _amuletDialoguePosition->Position(); }
    SceneObject& SalutePosition() const { return **_salutePosition; }
    SceneObject& WorkerRoot() const { return **_workerRoot; }
    SceneObject& TimerRoot() const { return **_timerRoot; }
    /// An index that the stage hasn't got is an error.
    SceneObject& GetDecorationViewRootByIndex(int index) const;

    /// The pieces that are shown now, those of its skinned decorations first.
    virtual LevelUpObjects LevelObjects() const;
    void UpdateShaderLevelUpObjects(const std::string& decorName, LevelUpObjects objects);

    /// May be called again.
    void Init(IBuildingView& buildingView, BuildingType type);
    /// Before and after its pieces move.
    void PrepareForUpdate();
    void OnUpdateEnd();
    /// Puts the building's skinned decorations into this stage.
    void UpdateDecorationsBeforeBuilding();
    void Dispose() { Object().Destroy(); }

    void OnCreated() override { InitFields(); }
    void OnClick(glm::vec2 mousePosition) override;

private:
    void UpdateDecorationDependencies(const DecorationData& decoration);
    void MoveObjects();
    /// Finds what of its template the transitions play with.
    void InitFields() { _levelUpObjects = FindLevelUpObjects(Object()); }

    Field<Handle<SceneObject>> _cameraMovePosition{this, "CameraMovePosition"},
        _workerRoot{this, "WorkerRoot"}, _salutePosition{this, "SalutePosition"},
        _timerRoot{this, "TimerRoot"};
    Field<Handle<FlippablePositionHolder>> _characterWorkingPosition{this, "CharacterWorkingPosition"},
        _newStagePosition{this, "NewStagePosition"}, _amuletDialoguePosition{this, "AmuletDialoguePosition"};

    Dependency<DecorationController> Decorations{this};
    BuildingType _buildingType = BuildingType::None;
    Handle<IBuildingView> _buildingView;
    LevelUpObjects _levelUpObjects;
    OrderedMap<std::string, LevelUpObjects> _decorationLevelUpObjects;
    Subscription _decorations;
};

/// A stage that comes and goes by clips of its own. Each callback is called once: by the clip's signal, or
/// else at its end.
class TimelineBuildingLevelView : public BaseBuildingLevelView {
public:
    LevelUpObjects LevelObjects() const override { return {}; }
    void PlayBuildTimeline(Delegate<void()> onSaluteStart = {}, Delegate<void()> onBuildingDone = {});
    void PlayHideTimeline(Delegate<void()> onHidingDone);

    // The signals, which the clips call
    void OnTimelineStart() {}
    void OnTimelineSaluteStart() { std::exchange(_onTimelineSaluteStart, {})(); }
    void OnTimelineBuildingDone() { std::exchange(_onTimelineBuildingDone, {})(); }
    void OnTimelineHidingDone() { std::exchange(_onTimelineHidingDone, {})(); }

private:
    Task<> Play(std::shared_ptr<const Clip> timeline, void (TimelineBuildingLevelView::*lastSignal)());

    Field<std::shared_ptr<const Clip>> _showTimeline{this, "ShowTimeline"},
        _hideTimeline{this, "HideTimeline"};
    Delegate<void()> _onTimelineSaluteStart, _onTimelineBuildingDone, _onTimelineHidingDone;
};

/// Makes the stages, each below the root of its building.
class BuildingLevelViewFactory : public IDependent {
public:
    /// It still needs its `Init`.
    BaseBuildingLevelView& Build(BuildingType type, int level);

private:
    Dependency<BuildingsRoot> Roots{this};
};

} // namespace Tallow
