/*
 * Takes a call through its steps to the request manager. Run nests the attempts, MakeRawRequest
 * folds whatever is raised into the outcome, and MakeRequestSafe raises it again. The repeat step
 * runs its inner attempt anew while HasNoResponse says that nothing came back.
 */
#include "server/transport/RequestConveyor.h"

namespace Tallow {
namespace {

// Sorts by the exception type: any other failure counts as a response and is not repeated.
bool HasNoResponse(const ApiResponse& response) try {
    response.EnsureSuccess();
    return false;
} catch (const NoResponseException&) {
    return true;
} catch (...) {
    return false;
}

} // namespace

Task<UniformResponse> IRequestConveyor::MakeRequestSafe(RpcCall call) {
    ApiResponse response = co_await MakeRawRequest(std::move(call));
    response.EnsureSuccess();
    co_return std::move(*response.Result);
}

Task<ApiResponse> IRequestConveyor::MakeRawRequest(RpcCall call) {
    ApiResponse response;
    try {
        response = co_await Run(std::move(call));
    } catch (...) {
        response.Failure = std::current_exception();
    }
    // From here on there is a result or a failure, which MakeRequestSafe relies on when it takes
    // the result.
    if (!response.Result && !response.Failure)
        response.Failure =
            std::make_exception_ptr(NoResponseException("Improper conveyor step implementation"));
    co_return response;
}

Task<ApiResponse> RequestConveyor::Run(RpcCall call) {
    IRequestConveyorStep::Attempt attempt = [this, &call] { return RequestManager->MakeRawRequest(call); };
    // With steps A and B the call passes B, then A, then the manager. The attempts refer to
    // `call`, which lives in this coroutine until the last of them is done.
    for (const auto& step : Steps)
        attempt = [step, inner = std::move(attempt), &call] { return step->Process(inner, call); };
    co_return co_await attempt();
}

// With times of 500 and 1000 there are at most three attempts. While connected, the second starts
// 500 ms after the first began, or at once if the first took longer. An empty list means one
// attempt.
Task<ApiResponse> RepeatRequestConveyorStep::Process(Attempt attempt, const RpcCall& call) {
    const std::vector<int>& timeSlices = Settings->MinimalResponseTimesInMs;
    for (size_t repeats = 0;; ++repeats) {
        double start = Clock::RealTime();
        ApiResponse response = co_await attempt();
        if (!call.IsRetryAllowed || repeats >= timeSlices.size() || !HasNoResponse(response))
            co_return response;
        co_await WaitForNextTrial(start + timeSlices[repeats] / 1000.0);
    }
}

/// Until that time; without a connection only until one is back.
Task<> RepeatRequestConveyorStep::WaitForNextTrial(double time) {
    auto millisecondsLeft = [time] { return (time - Clock::RealTime()) * 1000; };
    if (Network->Status().IsConnected() && millisecondsLeft() >= 1)
        co_await RealMilliseconds(millisecondsLeft());
    // Looks at the network between short waits, so a returning connection ends the wait before its
    // time.
    while (!Network->Status().IsConnected() && millisecondsLeft() >= 1)
        co_await RealMilliseconds(Settings->NetworkCheckIntervalMs);
}

} // namespace Tallow
