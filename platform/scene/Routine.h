#pragma once
#include "platform/core/Waits.h"

namespace Tallow {

class Component;

/// The handle of a task that a component runs and that can be stopped; dropping the handle doesn't stop it.
/// Awaiting it waits for its end. When the routine is stopped, or its component ends, whoever awaits it gets
/// a `CancelledError`; its error goes to them too, and is reported if nobody awaits it.
class Routine {
public:
    Routine() = default;

    bool IsRunning() const { return _state && !_state->Ended.IsSet(); }
    /// No further step runs. Its locals clean up at once, or, when it stops itself, at its next wait.
    void Stop();

    auto operator co_await() const {
        if (!_state) throw InvalidOperationError("The routine was never started");
        return _state->Ended.operator co_await();
    }

private:
    friend class Component;
    struct State {
        Handle<Component> Owner;
        TaskFrame* Frame = nullptr;
        Completion<> Ended;
    };
    static Task<> Run(Task<> steps, std::shared_ptr<State> state);
    std::shared_ptr<State> _state;
};

} // namespace Tallow
