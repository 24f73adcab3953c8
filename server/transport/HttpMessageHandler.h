#pragma once
#include "platform/core/Task.h"

#include <stop_token>

namespace Tallow {

enum class HttpMethod { Get = 0, Post = 1, Put = 2 };

/// One exchange as it goes over the wire.
struct HttpMessage {
    HttpMethod Method = HttpMethod::Get;
    std::string Url;
    std::vector<std::string> Headers; // "Name: value"
    std::string Body;
    double Timeout = 5; // seconds for all of it
    size_t MaxBytes = 16 << 20;
    std::stop_token Cancellation;
    /// For the stepped clock: the next frame sends it and waits for its answer, so that a script goes twice
    /// the same way.
    bool IsInStep = false;
};

struct HttpAnswer {
    int StatusCode = 0;
    std::string ContentType, Body;

    /// A status outside 2xx is an `HttpRequestException`.
    void EnsureSuccessStatusCode() const;
};

/// The exchange failed, or its status was refused.
struct HttpRequestException : Exception {
    using Exception::Exception;
};

/// Carries a message to its server. Dropping the task aborts the transfer.
class IHttpMessageHandler {
public:
    virtual ~IHttpMessageHandler() = default;
    virtual Task<HttpAnswer> Send(HttpMessage message) = 0;
};

/// The handler on the wire: http and https only, certificates checked; offline it fails at once.
class HttpClientHandler : public IHttpMessageHandler {
public:
    /// Without a proxy it connects directly, whatever the environment says.
    explicit HttpClientHandler(std::string proxy) : _proxy(std::move(proxy)) {}
    Task<HttpAnswer> Send(HttpMessage message) override;

private:
    std::string _proxy;
};

} // namespace Tallow
