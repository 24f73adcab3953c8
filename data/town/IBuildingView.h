#pragma once
#include "data/BuildingType.h"
#include "platform/core/Vectors.h"

namespace Tallow {

class BaseBuildingLevelView;
class SceneObject;

/// A place for a character, and whether she faces the other way there.
struct FlippablePosition {
    glm::vec3 Position{};
    bool FlipX = false;
};

/// A building in the town's scene, whatever its stage: it tells where things happen around it.
class IBuildingView {
public:
    virtual ~IBuildingView() = default;

    virtual glm::vec3 CameraPosition() const = 0;
    virtual glm::vec3 CameraAmuletPosition() const = 0;
    virtual FlippablePosition WorkingPosition() const = 0;
    virtual FlippablePosition NewStagePosition() const = 0;
    virtual FlippablePosition AmuletDialoguePosition() const = 0;
    /// None without a stage.
    virtual SceneObject* SalutePosition() const = 0;
    /// An error without a stage.
    virtual SceneObject& WorkerRoot() const = 0;

    /// The stage that it shows; an error without one.
    virtual BaseBuildingLevelView& GetLevel() const = 0;
    /// Destroys the stage before.
    virtual void SetLevel(BaseBuildingLevelView& levelView) = 0;
    virtual void OnUpdateViewStart() = 0;
    virtual void OnClick(glm::vec2 mousePosition) = 0;
};

/// Registered by the town, for as long as its scene lasts.
class IBuildingViewsFactory {
public:
    virtual ~IBuildingViewsFactory() = default;
    virtual IBuildingView& Build(BuildingType type, SceneObject* root) = 0;
};

} // namespace Tallow
