#pragma once
#include "platform/motion/Skeleton.h"

namespace Tallow {

/// A view of a figure with a skeleton.
class ISkeletonAnimationHolder {
public:
    /// None once the figure is gone.
    virtual Skeleton* SkeletonAnimation() const = 0;

protected:
    ~ISkeletonAnimationHolder() = default;
};

} // namespace Tallow
