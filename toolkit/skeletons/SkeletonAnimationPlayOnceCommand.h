#pragma once
#include "toolkit/skeletons/ISkeletonAnimationHolder.h"

namespace Tallow {

/// Plays a clip of a skeleton, and ends when it has been seen once; at once when there is nothing to play.
class ISkeletonAnimationPlayOnceCommand {
public:
    virtual ~ISkeletonAnimationPlayOnceCommand() = default;
    virtual Task<> PlayToCompleteAsync(Skeleton* skeleton, std::string_view clip, bool loop) = 0;
    Task<> PlayToCompleteAsync(const ISkeletonAnimationHolder& holder, std::string_view clip, bool loop) {
        return PlayToCompleteAsync(holder.SkeletonAnimation(), clip, loop);
    }
};

class SkeletonAnimationPlayOnceCommand : public ISkeletonAnimationPlayOnceCommand {
public:
    using ISkeletonAnimationPlayOnceCommand::PlayToCompleteAsync;
    Task<> PlayToCompleteAsync(Skeleton* skeleton, std::string_view clip, bool loop) override;
};

} // namespace Tallow
