#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Waits.h"

namespace Tallow {

/// Limits how many requests are under way. The game's has no limit.
class HttpThrottler {
public:
    explicit HttpThrottler(int maxCount = std::numeric_limits<int>::max()) : _maxCount(maxCount) {}

    /// A slot, until the subscription ends.
    Task<Subscription> AcquireRequestLock(std::stop_token token) {
        auto hasRoom = [this] { return *_requestsOnAir < _maxCount; };
        if (!hasRoom()) co_await Until(hasRoom, token);
        ++*_requestsOnAir;
        co_return Subscription([count = _requestsOnAir] { --*count; });
    }

private:
    int _maxCount;
    std::shared_ptr<int> _requestsOnAir = std::make_shared<int>(); // a slot may outlive the throttle
};

} // namespace Tallow
