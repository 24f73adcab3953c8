/*
 * Runs an action over and over in a routine of the CoroutineRunner. Init has to come before Start
 * and Stop, which use its action. The repeater remembers only its latest routine, so stop one
 * before starting the next.
 */
#include "framework/helpers/Repeaters.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {
namespace {

// The shared pointer keeps the action alive while the loop runs, even when the repeater is gone or
// Init has set another action.
Task<> Repeat(std::shared_ptr<IRepeatingAction> action, float period) {
    for (;;) {
        co_await Seconds(period);
        action->Start();
    }
}

} // namespace

CoroutineRepeater::CoroutineRepeater() { DIContainerShell::BuildUp(*this); }

void CoroutineRepeater::Init(std::unique_ptr<IRepeatingAction> action, float period) {
    repeatingAction = std::move(action);
    time = period;
}

void CoroutineRepeater::Start() { coroutine = Runner->Run(Repeat(repeatingAction, time)); }

void CoroutineRepeater::Stop() {
    repeatingAction->Stop();
    coroutine.Stop();
}

} // namespace Tallow
