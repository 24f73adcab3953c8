/*
 * Runs one request from the wait for a slot to the filled response. GetStringResponse takes the
 * slot and makes the client; Execute does the exchange and records its outcome. The stop source
 * joins them: Dispose ends both the wait for a slot and, through the message's token, the
 * exchange.
 */
#include "server/transport/HttpService.h"

#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/CredentialMask.h"
#include "server/transport/DeviceConnection.h"

namespace Tallow {

Task<HttpResponse> HttpService::GetStringResponse(HttpRequest request,
                                                  std::function<void(HttpClient&)> configureClient) {
    HttpResponse response{std::move(request)};
    try {
        // The throttler looks at the token only when it has to wait, so a free slot would let a
        // request through after Dispose.
        if (_disposal.stop_requested()) throw CancelledError();
        // Held until the try block is left, by success or by exception, and so for the whole
        // exchange.
        Subscription slot = co_await Throttler->AcquireRequestLock(_disposal.get_token());
        HttpClient client = Clients->Create();
        if (configureClient) configureClient(client);
        co_await Execute(response, std::move(client));
    } catch (const CancelledError&) {
        // A cancellation that arrives here has skipped the end of Execute, so ResponseTime is
        // still -1 and IsCanceled holds.
        response.Failure = std::make_exception_ptr(HttpRequestException("HttpRequest canceled."));
    }
    co_return response;
}

Task<> HttpService::Execute(HttpResponse& response, HttpClient client) {
    static int requestCounter = 0;
    int number = ++requestCounter;
    Log().Warn(Format("HTTP Request #{0} sending...", number));
    auto elapsed = [start = Clock::RealTime()] { return std::int64_t((Clock::RealTime() - start) * 1000); };
    HttpMessage message = response.Request.ToMessage();
    message.Cancellation = _disposal.get_token();
    try {
        HttpAnswer answer = co_await client.Send(std::move(message));
        // Stored before the check, so that a refused status stays beside its Failure. Result
        // remains empty in that case.
        response.StatusCode = answer.StatusCode;
        response.ContentType = answer.ContentType;
        if (response.Request.EnsureResponseHasSuccessStatusCode) answer.EnsureSuccessStatusCode();
        response.Result = std::move(answer.Body);
        Log().Warn(Format("HTTP Request #{0} response read in {1} ms", number, elapsed()));
    } catch (const std::exception& error) {
        response.Failure = std::current_exception();
        const char* line =
            response.StatusCode
                ? "HTTP request #{0} @{1} failed status code check. Duration {2}ms HttpRequestException: {3}"
                : "HTTP request #{0} @{1} failed after {2}ms Exception:{3}";
        Log().Error(Format(line, number, MaskCredentials(response.Request.Uri), elapsed(), error.what()));
        // A 404 while the server counts as unavailable is treated as no answer: without the
        // status, IsLocalException becomes true.
        if (response.StatusCode == 404 && !DeviceConnection::IsAvailable()) response.StatusCode.reset();
    }
    response.ResponseTime = elapsed();
}

} // namespace Tallow
