#pragma once
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"
#include "town/map/buildings/BuildingEvents.h"

/// What a stage finds among its objects, besides its pieces.
namespace Tallow {

/// Where a decoration of the building stands in this stage.
class DecorationRoot : public Component {
public:
    Field<int> Index{this, "Index"};
    /// Objects of the stage that give way to the decoration.
    Field<std::vector<Handle<SceneObject>>> Replaces{this, "Replaces"};
};

/// Brings something that isn't part of the stage to its place there, whenever the stage changes.
class BaseObjectMover : public Component {
public:
    virtual void Move() = 0;
};

/// Is told which building its stage belongs to.
class BaseBuildingTypeDependent : public Component {
public:
    void InitBuildingType(BuildingType type) { _buildingType = type; }

protected:
    BuildingType _buildingType = BuildingType::None;
};

/// Tells the log of presses: for a look at which collider the finger meets.
class BuildingInteractor : public Component, public IPressHandler {
public:
    void OnPointerDown(const PointerEvent& event) override;
};

/// Lies where Hazel would work, and is cleared away when its building is under construction.
class BuildingAnimationObstacle : public BaseBuildingTypeDependent {
public:
    void OnCreated() override;

private:
    Subscription _progress;
};

} // namespace Tallow
