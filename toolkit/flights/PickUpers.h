#pragma once
#include "framework/container/Dependency.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

class ICamerasContainer;

/// One flight of a thing from where it was collected to where it is counted. Each stage takes the duration.
class BaseObjectPickUper {
public:
    BaseObjectPickUper(SceneObject& from, glm::vec3 toPosition, float duration)
        : transform(&from), toPosition(toPosition), duration(duration) {}
    virtual ~BaseObjectPickUper() = default;
    virtual Task<> PickUpAwaitable() = 0;

protected:
    Handle<SceneObject> transform;
    glm::vec3 toPosition;
    float duration;
};

/// A thing of the interface flies itself, in an arc.
class ScreenSpaceObjectPickUper : public BaseObjectPickUper {
public:
    using BaseObjectPickUper::BaseObjectPickUper;
    Task<> PickUpAwaitable() override;
};

struct GeneratedBonusPickuperData {
    Handle<SceneObject> BonusViewTransform;   // what flies
    Handle<SceneObject> BonusTargetTransform; // where it rests on its way
    float BonusScale = 1;                     // there
};

/// A view of the interface flies for a thing of the world: first to a rest, then, shrinking away, to its
/// goal.
class GeneratedBonusPickUper : public BaseObjectPickUper, public IDependent {
public:
    GeneratedBonusPickUper(SceneObject& from, glm::vec3 toPosition, float duration,
                           GeneratedBonusPickuperData data);
    Task<> FirstPickUpStageAwaitable();
    Task<> PickUpAwaitable() override;

private:
    Dependency<ICamerasContainer> Cameras;
    GeneratedBonusPickuperData _data;
};

} // namespace Tallow
