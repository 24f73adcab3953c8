#pragma once
#include "server/api/ServerCommunicator.h"
#include "server/api/ServerRequestConveyorDecorator.h"

namespace Tallow {

/// One attempt, a POST of the JSON payload to that path of the game server.
RpcCall MakeServerCall(std::string path, JsonObject payload, std::string accessToken);

/// The base of each call of the game server; the decorator says which token it travels with, and those that
/// renewing a token takes don't renew it themselves. A call raises an `AppException`, or a
/// `NotFoundAccessTokenException` before anything is sent.
template <class Decorator = ServerRequestWithRenewedAtDecorator>
class ServerCall : public IDependent {
protected:
    template <class Response>
    Task<Response> Send(std::string path, JsonObject payload = {}, std::string accessToken = {}) {
        return Conveyor->template MakeRequest<Response>(
            MakeServerCall(std::move(path), std::move(payload), std::move(accessToken)));
    }

private:
    Dependency<Decorator> Conveyor{this};
};

} // namespace Tallow
