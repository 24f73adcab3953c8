#pragma once
#include "server/api/Credentials.h"
#include "server/api/ServerRequest.h"
#include "server/transport/RequestConveyor.h"

namespace Tallow {

/// A call needs a token that the device hasn't got; nothing was sent.
struct NotFoundAccessTokenException : Exception {
    using Exception::Exception;
};

/// Puts each call into its signed envelope, at once, and hands it to the plain conveyor. This one sends no
/// token. For testers it also fails calls as `BadNetworkSettings` say.
class ServerRequestConveyorDecorator : public IRequestConveyor, public IDependent {
public:
    Task<ApiResponse> Run(RpcCall call) override;

protected:
    virtual std::optional<ServerRequest::Token> TokenOf(const RpcCall& call) const { return {}; }

    Dependency<CredentialsService> Credentials{this};

private:
    Task<ApiResponse> RunOnBadNetwork(RpcCall call);

    Dependency<RequestConveyor> Conveyor{this};
};

/// With the token of the profile that is played on.
class ServerRequestWithAuthV2AtDecorator : public ServerRequestConveyorDecorator {
    std::optional<ServerRequest::Token> TokenOf(const RpcCall& call) const override;
};

/// Gets a new token in place of one that the server has refused.
class ITokenRenewal {
public:
    virtual ~ITokenRenewal() = default;
    /// Whether the same profile has another one now.
    virtual Task<bool> RenewToken(std::string refused) = 0;
};

/// The same, and once more with a new token when that one is refused.
class ServerRequestWithRenewedAtDecorator : public ServerRequestWithAuthV2AtDecorator {
public:
    Task<ApiResponse> Run(RpcCall call) override;
};

/// With the device's token of the older scheme.
class ServerRequestWithDeviceAtDecorator : public ServerRequestConveyorDecorator {
    std::optional<ServerRequest::Token> TokenOf(const RpcCall& call) const override;
};

/// With the social token of the older scheme.
class ServerRequestWithSocialAtDecorator : public ServerRequestConveyorDecorator {
    std::optional<ServerRequest::Token> TokenOf(const RpcCall& call) const override;
};

} // namespace Tallow
