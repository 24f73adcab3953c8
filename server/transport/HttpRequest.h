#pragma once
#include "platform/core/Json.h"
#include "server/transport/HttpMessageHandler.h"

namespace Tallow {

enum class RequestPlacement { WebForms = 0, QueryString = 1 };

/// Writes the body of a request; without one it is sent as a form.
using QueryWriter = std::function<std::string(const JsonValue& request)>;

/// One attempt's request, with its data placed in the URL or in the body.
struct HttpRequest {
    HttpRequest() = default;
    /// A null request sends no data.
    HttpRequest(HttpMethod method, std::string uri, const JsonValue& request,
                RequestPlacement requestPlacement, const QueryWriter& createQuery = {},
                std::string mediaType = {});

    HttpMethod Method = HttpMethod::Get;
    std::string Uri;
    std::string Query; // the body
    std::string MediaType;
    bool EnsureResponseHasSuccessStatusCode = true;

    /// The body has one byte for each character; one beyond Latin-1 becomes "?".
    HttpMessage ToMessage() const;
};

/// How an exchange ended: with a body, or with what went wrong.
struct HttpResponse {
    HttpRequest Request;
    std::string Result;
    std::exception_ptr Failure;
    std::int64_t ResponseTime = -1; // milliseconds; -1 when it never started
    std::optional<int> StatusCode;
    std::string ContentType;

    bool IsSuccessful() const { return !Failure; }
    bool IsCanceled() const { return ResponseTime < 0; }
    bool IsLocalException() const { return Failure && !StatusCode; }
    /// With the credentials masked.
    std::string ToString() const;
};

} // namespace Tallow
