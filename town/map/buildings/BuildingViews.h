#pragma once
#include "data/town/IBuildingView.h"
#include "framework/container/Dependency.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

class BuildingSelecter;

/// What the town holds of a building. It has no look of its own: its stage has, and answers for it.
class BaseBuildingView : public Component, public IDependent, public IBuildingView {
public:
    BaseBuildingView();
    void Init(BuildingType type);

    glm::vec3 CameraPosition() const override;
    glm::vec3 CameraAmuletPosition() const override { return AmuletDialoguePosition().Position; }
    FlippablePosition WorkingPosition() const override;
    FlippablePosition NewStagePosition() const override;
    FlippablePosition AmuletDialoguePosition() const override;
    SceneObject* SalutePosition() const override;
    SceneObject& WorkerRoot() const override;

    BaseBuildingLevelView& GetLevel() const override;
    void SetLevel(BaseBuildingLevelView& levelView) override;
    void OnUpdateViewStart() override;
    void OnClick(glm::vec2 mousePosition) override;

protected:
    Handle<BaseBuildingLevelView> _levelView;

private:
    Field<Handle<SceneObject>> _cameraRoot{this, "CameraRoot"};
    Dependency<BuildingSelecter> Selecter;
    BuildingType _buildingType = BuildingType::None;
};

class HomeBuilding : public BaseBuildingView {
public:
    /// Where Hazel sees a day out and the next one in.
    glm::vec3 MainCharacterPosition() const { return _mainCharacterPosition->Position(); }

private:
    Field<Handle<SceneObject>> _mainCharacterPosition{this, "MainCharacterPosition"};
};

/// A building whose worker betters what another one earns.
class SupportBuilding : public BaseBuildingView {
public:
    BuildingType SupportFor() const { return _supportFor; }
    /// Where its worker's timer stands.
    SceneObject& TimerRoot() const;

private:
    Field<BuildingType> _supportFor{this, "SupportFor"};
    Field<Handle<SceneObject>> _timerRoot{this, "TimerRoot"};
};

class BuildingViewsFactory : public IBuildingViewsFactory {
public:
    IBuildingView& Build(BuildingType type, SceneObject* root) override;
};

} // namespace Tallow
