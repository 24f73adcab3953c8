#pragma once
#include "framework/core/OperationResult.h"
#include "platform/core/Delegate.h"
#include "platform/core/Text.h"
#include "platform/core/Waits.h"
#include <cmath>

namespace Tallow {

namespace Detail {

template <class T>
struct OneShot {
    using Handler = Delegate<void(T)>;
};
template <>
struct OneShot<void> {
    using Handler = Delegate<void()>;
};

/// A handler that is subscribed until its first call, or until nobody waits for it any more.
template <class T>
struct OneShotCatch {
    using Handler = typename OneShot<T>::Handler;
    using Change = std::function<void(const Handler&)>;

    void End() {
        if (isEnded.test_and_set()) return;
        Handler own = std::exchange(handler, {}); // it holds this object
        std::exchange(unsubscribe, {})(own);
    }

    Handler handler;
    Change unsubscribe;
    Completion<T> outcome;
    std::atomic_flag isEnded;
};

} // namespace Detail

/// Bridges between events, worker threads and tasks.
namespace TaskUtils {

/// Subscribes a handler through the first function; its first call unsubscribes it through the second and
/// ends the wait with the value it was given. A stop token ends the wait as cancelled.
template <class T = void>
Task<T> FromEvent(typename Detail::OneShotCatch<T>::Change subscribe,
                  typename Detail::OneShotCatch<T>::Change unsubscribe, std::stop_token token = {}) {
    auto caught = std::make_shared<Detail::OneShotCatch<T>>();
    caught->unsubscribe = std::move(unsubscribe);
    caught->handler = [caught](auto... value) {
        caught->End();
        caught->outcome.Set(std::move(value)...);
    };
    Subscription subscription([caught] { caught->End(); });
    subscribe(typename Detail::OneShotCatch<T>::Handler(caught->handler));
    std::stop_callback cancellation(token, [caught] { caught->outcome.Cancel(); });
    co_return co_await caught->outcome;
}

/// Waits for the next raise of an event, and gives its value if it has one.
template <class... T>
auto FromEvent(Event<T...>& event, std::stop_token token = {}) {
    auto unsubscribe = [source = Handle<Event<T...>>(&event)](const auto& handler) {
        if (source) source->Remove(handler);
    };
    return FromEvent<T...>([&](const auto& handler) { event += handler; }, unsubscribe, std::move(token));
}

/// Runs a function on a worker thread, unless it was cancelled before. The function owns its arguments.
template <class Function>
auto Run(Function function, std::stop_token token = {}) -> Task<std::invoke_result_t<Function&>> {
    return OnPool([function = std::move(function), token = std::move(token)]() mutable {
        if (token.stop_requested()) throw CancelledError();
        return function();
    });
}

} // namespace TaskUtils

/// Operations whose cancellation is a result, not an error.
namespace AsyncOps {

/// The function's value, or a cancelled result when the token was triggered before its start or before its
/// failure.
template <class Function>
auto Try(Function function, std::stop_token token) {
    using T = std::remove_cvref_t<decltype(function().Result())>;
    return [](Function function, std::stop_token token) -> Task<OperationResult<T>> {
        if (token.stop_requested()) co_return OperationResult<T>();
        try {
            co_return OperationResult<T>(co_await function());
        } catch (...) {
            if (!token.stop_requested()) throw;
        }
        co_return OperationResult<T>();
    }(std::move(function), std::move(token));
}

template <class Function>
auto TryOnBackgroundThread(Function function, std::stop_token token) {
    return Try([function = std::move(function)] { return OnPool(function); }, std::move(token));
}

} // namespace AsyncOps

namespace TaskExtensions {

/// Real time, in whole milliseconds.
inline Wait DelayInSec(float seconds, std::stop_token token = {}) {
    return RealMilliseconds(std::trunc(seconds * 1000), std::move(token));
}

} // namespace TaskExtensions

namespace Extensions {

/// Keeps the braces of a text that passes through `Format`.
inline std::string EscapeFormattingBraces(std::string_view text) {
    return Replace(Replace(text, "{", "{{"), "}", "}}");
}

} // namespace Extensions
} // namespace Tallow
