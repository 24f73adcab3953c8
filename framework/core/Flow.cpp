/*
 * Collects named steps and runs them one after another, logging the time of each. Both With
 * functions fill one half of a Step, and RunSteps calls whichever half is set. The stop token is
 * looked at before each step, so a running step has to watch it by itself.
 */
#include "framework/core/Flow.h"
#include "framework/core/RunningStep.h"
#include "framework/core/StopwatchHelper.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

Flow& Flow::WithTask(std::function<Task<>()> task, std::string name) {
    return With({std::move(task), {}, std::move(name)});
}
Flow& Flow::WithVoid(std::function<void()> action, std::string name) {
    return With({{}, std::move(action), std::move(name)});
}

Flow& Flow::With(Step step) {
    // The number is the count of steps before this one, so an unnamed first step is "Step #0".
    if (step.name.empty()) step.name = Format("Step #{0}", _steps.size());
    _steps.push_back(std::move(step));
    return *this;
}

// Takes the flow by value: the coroutine keeps its own copy, so the original may go away or get
// more steps while this one runs.
Task<> Flow::RunSteps(Flow flow) {
    Log().Info(Format("Flow '{0}' started", flow._name));
    Stopwatch flowWatch;
    for (const Step& step : flow._steps) {
        if (flow._token.stop_requested()) {
            Log().Info(Format("Flow '{0}' canceled", flow._name));
            break;
        }
        Log().Info(Format("Flow '{0}' step '{1}' started", flow._name, step.name));
        Stopwatch watch;
        try {
            // Stands inside the try, so an error from a handler of Begins is logged as a failure
            // of this step.
            RunningStep running(step.name);
            if (step.task)
                co_await step.task();
            else
                step.action();
            Log().Info(Format("Flow '{0}' step '{1}' completed after {2}ms", flow._name, step.name,
                              watch.Milliseconds()));
        } catch (const FlowCanceledException& reason) {
            Log().Info(Format("Flow '{0}' step '{1}' canceled after {2}ms: {3}", flow._name, step.name,
                              watch.Milliseconds(), reason.Message()));
            break;
        } catch (...) {
            Log().Error(Format("Flow '{0}' step '{1}' failed after {2}ms", flow._name, step.name,
                               watch.Milliseconds()),
                        std::current_exception());
            throw;
        }
    }
    // Also reached after a cancellation, but not after a failure.
    Log().Info(Format("Flow '{0}' completed after {1}ms", flow._name, flowWatch.Milliseconds()));
}

} // namespace Tallow
