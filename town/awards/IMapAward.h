#pragma once
#include "platform/core/Task.h"

#include <memory>
#include <string>

namespace Tallow {

/// A reward that is handed out in the town. It lives for one showing, held by its screen.
class IMapAward : public std::enable_shared_from_this<IMapAward> {
public:
    virtual ~IMapAward() = default;
    /// Ends when its screen is there.
    virtual Task<> ShowAsync() = 0;
    /// The screen calls it once, when the player takes the reward.
    virtual void Give() = 0;
    /// What the statistics name as the origin of each item.
    virtual void SetSource(std::string source) = 0;
};

template <class TData>
class IMapAwardWithData : public IMapAward {
public:
    virtual void SetData(TData data) = 0;
};

struct MapAwardsFactory {
    template <class TAward, class TData>
    static std::shared_ptr<IMapAward> Build(TData data) {
        auto award = std::make_shared<TAward>();
        award->SetData(std::move(data));
        return award;
    }
};

} // namespace Tallow
