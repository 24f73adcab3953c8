/*
 * Runs a task in the AppScope and passes its end or error to the waiter, whose going doesn't stop
 * it.
 */
#include "framework/core/TaskUtils.h"

namespace Tallow {
namespace {

Task<> Complete(Task<> work, Completion<> outcome) {
    try {
        co_await work;
        outcome.Set();
    } catch (...) {
        outcome.Fail(std::current_exception());
    }
}

} // namespace

Task<> TaskUtils::Outlive(Task<> work) {
    Completion<> outcome;
    AppScope().Run(Complete(std::move(work), outcome));
    co_await outcome;
}

} // namespace Tallow
