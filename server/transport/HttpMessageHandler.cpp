/*
 * Carries a message to its server with libcurl. PrepareTransfer turns it into a configured handle,
 * a Transfer runs that on the network thread, and AnswerOf reads status, type and body once it is
 * over. A status outside 2xx is still an answer here; it is raised only by
 * EnsureSuccessStatusCode.
 */
#include "server/transport/HttpMessageHandler.h"

#include "platform/core/Text.h"
#include "platform/core/Waits.h"
#include "server/transport/DeviceConnection.h"
#include "server/transport/NetworkThread.h"

namespace Tallow {
namespace {

// Together with the limit of one byte per second, this ends a transfer that stands still for ten
// seconds, even if its timeout is longer.
constexpr long StallSeconds = 10;
constexpr long MostRedirections = 5;

// Only GET follows redirections; for the others a 3xx status comes back as the answer.
void SetMethod(Curl& curl, const HttpMessage& message) {
    if (message.Method == HttpMethod::Get) {
        curl.Set(CURLOPT_FOLLOWLOCATION, 1L);
        curl.Set(CURLOPT_MAXREDIRS, MostRedirections);
        return;
    }
    if (message.Method == HttpMethod::Put) curl.Set(CURLOPT_CUSTOMREQUEST, "PUT");
    // The size must be set before the body, because libcurl copies the body at the next call and
    // would otherwise measure it up to the first zero byte.
    curl.Set(CURLOPT_POSTFIELDSIZE, long(message.Body.size()));
    curl.Set(CURLOPT_COPYPOSTFIELDS, message.Body.data());
}

std::unique_ptr<Curl> PrepareTransfer(const HttpMessage& message, const std::string& proxy) {
    auto curl = std::make_unique<Curl>(message.Url);
    curl->Set(CURLOPT_PROTOCOLS_STR, "http,https");
    // Keeps the body of a 4xx or 5xx answer.
    curl->Set(CURLOPT_FAILONERROR, 0L);
    curl->Set(CURLOPT_TIMEOUT_MS, long(message.Timeout * 1000));
    curl->Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl->Set(CURLOPT_LOW_SPEED_TIME, StallSeconds);
    curl->Set(CURLOPT_FORBID_REUSE, 1L); // when a reused connection breaks, libcurl sends the message again
    curl->Set(CURLOPT_PROXY, proxy.c_str());
    curl->Set(CURLOPT_NOPROXY, "");
    curl->LimitAnswer(message.MaxBytes);
    std::vector<std::string> headers = message.Headers;
    // A header without a value takes out libcurl's own "Expect: 100-continue", which could hold
    // back a body while it waits for the server's consent.
    headers.push_back("Expect:");
    curl->SetList(CURLOPT_HTTPHEADER, headers);
    SetMethod(*curl, message);
    return curl;
}

HttpAnswer AnswerOf(Curl& curl, CURLcode result) try {
    long status = 0;
    const char* contentType = nullptr;
    curl_easy_getinfo(curl.Handle(), CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(curl.Handle(), CURLINFO_CONTENT_TYPE, &contentType);
    return {int(status), contentType ? contentType : "", curl.TakeAnswer(result)};
} catch (const Exception& error) {
    throw HttpRequestException(error.Message());
}

} // namespace

// Integer division leaves the first digit: 204 gives 2 and passes, 304 gives 3 and is raised.
void HttpAnswer::EnsureSuccessStatusCode() const {
    if (StatusCode / 100 != 2) throw HttpRequestException(Format("The server answered {0}", StatusCode));
}

Task<HttpAnswer> HttpClientHandler::Send(HttpMessage message) {
    if (!DeviceConnection::IsAvailable()) throw HttpRequestException("The device is offline");
    if (message.IsInStep) co_await NextFrame(message.Cancellation);

    Transfer transfer(PrepareTransfer(message, _proxy));
    auto isOver = [&] { return transfer.IsOver(); };
    // In step, this wait is skipped and `Wait` blocks the caller, so the answer arrives within the
    // same frame. Otherwise the task is suspended until the transfer is over, and `Wait` returns
    // at once. Either way the handle is the caller's again before AnswerOf reads it.
    if (!message.IsInStep) co_await Until(isOver, message.Cancellation);
    CURLcode result = transfer.Wait();
    co_return AnswerOf(transfer.Exchange(), result);
}

} // namespace Tallow
