#pragma once
#include "server/transport/HttpRequest.h"

namespace Tallow {

/// A server's answer, whatever its envelope.
struct UniformResponse {
    JsonValue Data; // null when there is none
    bool IsSuccessful = false;
    std::int64_t ErrorCode = 0;
    std::string ErrorDescription;
    std::optional<std::int64_t> Timestamp; // the server's clock
};

/// Knows the envelope of a server. A body that is none is an `InvalidResponseException` or a `JsonError`.
class IServerCommunicator {
public:
    virtual ~IServerCommunicator() = default;
    virtual UniformResponse ProcessResponse(const JsonValue& body) const = 0;
    /// For a server whose errors have an envelope of their own: asked when `ProcessResponse` fails.
    virtual std::optional<UniformResponse> ProcessErrorResponse(const JsonValue& body) const { return {}; }
};

/// Where one kind of call goes, and how.
struct RpcAddress {
    RpcAddress(std::shared_ptr<const IServerCommunicator> serverCommunicator, std::string rpcMethod,
               Tallow::RequestPlacement requestPlacement, Tallow::HttpMethod httpMethod)
        : ServerCommunicator(std::move(serverCommunicator)), RpcMethod(std::move(rpcMethod)),
          RequestPlacement(requestPlacement), HttpMethod(httpMethod) {
        if (httpMethod == HttpMethod::Get && requestPlacement != RequestPlacement::QueryString)
            throw ArgumentError("Use only QueryString request placement with GET method");
    }

    std::shared_ptr<const IServerCommunicator> ServerCommunicator;
    std::string RpcMethod; // "v1/Config/get"
    Tallow::RequestPlacement RequestPlacement;
    Tallow::HttpMethod HttpMethod;
    std::optional<double> Timeout; // seconds, in place of the client's
    bool ExpectNullData = false;
    bool ExpectNonSuccessStatusCode = false;

    RpcAddress WithExpectNonSuccessStatusCode() const {
        RpcAddress address = *this;
        address.ExpectNonSuccessStatusCode = true;
        return address;
    }
};

/// One call, and what its caller will put up with.
struct RpcCall {
    RpcAddress Address;
    /// Asked anew for each attempt.
    std::function<JsonValue()> RequestDtoFactory;
    QueryWriter CreateQuery;
    std::string MediaType;
    /// For a conveyor that signs: the token to send in place of the stored one.
    std::string AccessToken;
    bool IsRetryAllowed = false;
    std::vector<std::int64_t> AllowedErrorCodes;
    bool IgnoreErrorCodes = false;
    /// Takes the data of a successful answer; when it fails, the answer counts as unreadable.
    std::function<void(const UniformResponse&)> ReadData;
};

/// The outcome of one attempt.
struct ApiResponse {
    Tallow::HttpResponse HttpResponse;
    std::optional<UniformResponse> Result;
    std::exception_ptr Failure;

    void EnsureSuccess() const {
        if (Failure) std::rethrow_exception(Failure);
    }
};

} // namespace Tallow
