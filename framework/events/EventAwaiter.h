#pragma once
#include "framework/events/EventsBus.h"
#include "platform/core/Waits.h"

namespace Tallow {

/// Waits for the next event of a type on the bus. The wait goes on after the delivery, never inside it, and
/// survives changes of the scene; it ends early when it is disposed or its task is dropped.
template <class T>
class EventAwaiter {
public:
    /// Ends with the event, published with data or without.
    Task<> Await() {
        return WaitFor(_state, EventsBus::Listen<T>([state = _state] { state->trigger = true; }));
    }

    /// The event, which must be published with data; none after `Dispose`.
    Task<std::optional<T>> AwaitResult() {
        return WaitForResult(_state, EventsBus::Listen<T>([state = _state](const T& e) {
                                 if (!state->trigger) state->result = e;
                                 state->trigger = true;
                             }));
    }

    void Dispose() { _state->disposed = true; }

private:
    struct State {
        bool trigger = false, disposed = false;
        std::optional<T> result;
    };

    static Task<> WaitFor(std::shared_ptr<State> state, Subscription catcher) {
        if (!state->trigger) co_await Until([&] { return state->trigger || state->disposed; });
        catcher.End();
    }
    static Task<std::optional<T>> WaitForResult(std::shared_ptr<State> state, Subscription catcher) {
        if (!state->trigger) co_await Until([&] { return state->trigger || state->disposed; });
        catcher.End();
        if (state->disposed) co_return std::nullopt;
        co_return state->result;
    }

    std::shared_ptr<State> _state = std::make_shared<State>();
};

} // namespace Tallow
