#pragma once
#include "platform/motion/Skeleton.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// A stretch of a walk, and the rest at its end.
struct AnimationPathKeyData {
    std::string AnimationClipName;
    /// Its local position is where the stretch ends; none for a rest on the spot.
    Handle<SceneObject> MoveToTransform;
    bool InversedX = false;
    float Delay = 0;
    int SortingOrder = 0; // 0 leaves it as it is
};
BOOST_DESCRIBE_STRUCT(AnimationPathKeyData, (),
                      (AnimationClipName, MoveToTransform, InversedX, Delay, SortingOrder))

/// A way for a figure. Its first key has a place.
class AnimationPathObject : public Component {
public:
    const std::vector<AnimationPathKeyData>& PathPoints() const { return *_pathKeysData; }

private:
    Field<std::vector<AnimationPathKeyData>> _pathKeysData{this, "Keys"};
};

struct AnimationWalkerData {
    Handle<SceneObject> Transform;
    Handle<Skeleton> SkeletonAnimation;
    float Speed = 1; // local units a second
    bool Loop = false;
};

/// Leads a figure along a path; it is put at the first key at once. The walk ends with the walker, or with
/// the figure.
class AnimationPathWalker {
public:
    AnimationPathWalker(const AnimationPathObject& path, AnimationWalkerData data);

    bool IsWalking() const { return !_process.IsEmpty(); }
    void Start();
    /// Ends when she has finished the lap.
    Task<> StopAsync();

private:
    bool HasFigure() const { return _data.Transform && _data.SkeletonAnimation; }
    Task<> Walk();
    Task<> WalkTo(const AnimationPathKeyData& key);

    std::vector<AnimationPathKeyData> _keys;
    AnimationWalkerData _data;
    float _scaleX = 1;
    bool _inProgress = false;
    TaskScope _process;
};

} // namespace Tallow
