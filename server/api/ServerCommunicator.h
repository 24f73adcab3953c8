#pragma once
#include "server/transport/RpcAddress.h"

namespace Tallow {

namespace ServerErrorCodes {
inline constexpr int ForceUpdateApplication = 1003, GoToMaster = 1004, RequestSignMismatch = 1024,
                     InvalidAuthToken = 1025, UserBanned = 1026;
} // namespace ServerErrorCodes

/// Those that only the authorization of a device has besides.
namespace AuthorizationErorCodes {
inline constexpr int AuthError = 100, CreateUserError = 101, CreateMongoUserError = 102;
} // namespace AuthorizationErorCodes

/// Reads the game server's envelope, whatever the status that it came with, and notes the last version of
/// the game that it tells.
class ServerCommunicator : public IServerCommunicator {
public:
    UniformResponse ProcessResponse(const JsonValue& body) const override;
};

} // namespace Tallow
