#pragma once
#include "platform/core/Exception.h"

#include <optional>

namespace Tallow {

/// What a failed server call raises. Its message holds no credential, whatever it was made of.
struct AppException : Exception {
    explicit AppException(std::string_view message, std::exception_ptr inner = {});
};

/// The server answered with an error code.
struct ApiResponseException : AppException {
    ApiResponseException(std::string uri, std::int64_t errorCode, std::string_view message);
    std::string Uri;
    std::int64_t ErrorCode = 0;

protected:
    using AppException::AppException;
};

/// The server's answer can't be read; the message ends with it.
struct BadResponseException : ApiResponseException {
    BadResponseException(std::string_view responseString, std::exception_ptr exception)
        : ApiResponseException(responseString, std::move(exception)) {}
};

/// Why a body is no answer. Callers get it inside a `BadResponseException`.
struct InvalidResponseException : AppException {
    using AppException::AppException;
};

struct NetworkException : AppException {
    explicit NetworkException(std::string_view message, std::exception_ptr inner = {},
                              std::string requestUri = {}, std::optional<int> statusCode = {})
        : AppException(message, std::move(inner)), RequestUri(std::move(requestUri)), StatusCode(statusCode) {
    }
    std::string RequestUri;
    std::optional<int> StatusCode;
};

/// No usable answer came: a time-out, a broken connection, a refused status.
struct NoResponseException : NetworkException {
    using NetworkException::NetworkException;
    /// Whether the server was not even reached.
    bool IsLocal() const { return !StatusCode; }
};

struct WrongContentTypeException : AppException {
    using AppException::AppException;
};

} // namespace Tallow
