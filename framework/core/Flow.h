#pragma once
#include "platform/core/Task.h"
#include <functional>
#include <stop_token>
#include <string>

namespace Tallow {

/// Thrown by a step to end its flow early without failing it.
struct FlowCanceledException : Exception {
    using Exception::Exception;
};

/// A named sequence of steps that writes to the log how long each one took:
///
///     Flow flow(token, "Start-up");
///     flow.WithTask([&] { return Authorize(); }, "Authorize").WithVoid([&] { ShowPlay(); });
///     co_await flow.Run();
///
/// A cancellation is seen between two steps and ends the flow normally; a failing step ends it with its
/// error.
class Flow {
public:
    explicit Flow(std::stop_token token = {}, std::string name = {})
        : _token(std::move(token)), _name(std::move(name)) {}

    Flow& WithTask(std::function<Task<>()> task, std::string name = {});
    Flow& WithVoid(std::function<void()> action, std::string name = {});
    Task<> Run() const { return RunSteps(*this); }

private:
    struct Step {
        std::function<Task<>()> task;
        std::function<void()> action;
        std::string name;
    };
    Flow& With(Step step);
    static Task<> RunSteps(Flow flow);

    std::stop_token _token;
    std::string _name;
    std::vector<Step> _steps;
};

} // namespace Tallow
