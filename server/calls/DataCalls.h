#pragma once
#include "data/config/ServerConfigs.h"
#include "data/state/sections/GroupEventData.h"
#include "data/state/sections/PaymentsData.h"
#include "server/calls/LifeData.h"
#include "server/calls/ServerCall.h"

namespace Tallow {

class UserDataContainer;

/// The player's state on its way to the server or from it.
struct ServerDataContainer {
    JsonValue userData; // null while the server has none

    bool HasState() const { return !userData.is_null(); }
    /// The state, read whole into a container that nobody saves. A damaged one is a `FormatError`.
    std::unique_ptr<UserDataContainer> ReadState() const;
    /// Of its text, not of what this version of the game reads from it: an update must know it again.
    std::string Fingerprint() const;
};

/// The cloud copy, and all else that the server knows of the player.
struct DataGetResponse {
    int userId = 0;
    int gameDataVersion = 0;
    std::optional<ServerDataContainer> gameData;
    std::vector<PaymentData> payments;
    std::optional<LifeData> life;
    std::optional<TimeData> time;
    std::string configVersion;
    OrderedMap<std::string, GroupEventObject> groupEvent;
    /// In real time, which tells how old `time` has become.
    double ReadAt = 0;

    bool HasState() const { return gameData && gameData->HasState(); }
    /// None when the server has none; a damaged one is a `FormatError`.
    std::unique_ptr<UserDataContainer> ReadState() const;
    /// Without the state itself.
    std::string Summary() const;
};

/// Reads the cloud copy that the decorator's token leads to, or the one that is given.
template <class Decorator>
struct DataGetApi : ServerCall<Decorator> {
    Task<DataGetResponse> Execute(std::string accessToken = "");
};
using DataGetAuthV2Api = DataGetApi<ServerRequestWithAuthV2AtDecorator>;
using DataGetDeviceApi = DataGetApi<ServerRequestWithDeviceAtDecorator>;
using DataGetSocialApi = DataGetApi<ServerRequestWithSocialAtDecorator>;

struct DataSetResponse {
    int success = 0; // 1: accepted
    int version = 0;
};
/// Replaces the cloud copy of that version.
struct DataSetAuthV2Api : ServerCall<ServerRequestWithAuthV2AtDecorator> {
    Task<DataSetResponse> Execute(int customVersion, const ServerDataContainer& data);
};

struct ConfigResponse {
    std::optional<ServerConfig> config;
};
/// Reads the server's configuration.
struct ConfigApi : ServerCall<ServerRequestWithAuthV2AtDecorator> {
    Task<ConfigResponse> Execute();
};

} // namespace Tallow
