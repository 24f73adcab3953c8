#pragma once
#include "platform/core/Waits.h"

namespace Tallow {

namespace Detail {
template <class T>
Task<> RelayOutcome(Task<T> work, Completion<T> end) {
    try {
        if constexpr (std::is_void_v<T>) {
            co_await work;
            end.Set();
        } else {
            end.Set(co_await work);
        }
    } catch (...) {
        end.Fail(std::current_exception());
    }
}
} // namespace Detail

/// Hands the work to the `AppScope` and waits for its outcome: it goes on to its end when the one who waits
/// is gone.
template <class T>
Task<T> Outliving(Task<T> work) {
    Completion<T> end;
    AppScope().Run(Detail::RelayOutcome(std::move(work), end));
    co_return co_await end;
}

} // namespace Tallow
