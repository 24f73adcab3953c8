/*
 * Packs path, payload and token into the RpcCall that the decorators send.
 */
#include "server/calls/ServerCall.h"

namespace Tallow {

RpcCall MakeServerCall(std::string path, JsonObject payload, std::string accessToken) {
    RpcAddress address(std::make_shared<ServerCommunicator>(), std::move(path), RequestPlacement::WebForms,
                       HttpMethod::Post);
    // The factory owns the payload and copies it out, so it can be called more than once.
    return {.Address = address.WithExpectNonSuccessStatusCode(),
            .RequestDtoFactory = [payload = std::move(payload)] { return JsonValue(payload); },
            .MediaType = "application/json",
            .AccessToken = std::move(accessToken)};
}

} // namespace Tallow
