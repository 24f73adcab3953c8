/*
 * Carries the cloud copy to and from the server and reads the configuration. Received state stays
 * raw JSON until ReadState turns it into a UserDataContainer, and DataGetResponse passes that on
 * after checking that there is a state.
 */
#include "server/calls/DataCalls.h"

#include "data/state/UserDataContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

BOOST_DESCRIBE_STRUCT(ServerDataContainer, (), (userData))
BOOST_DESCRIBE_STRUCT(DataGetResponse, (),
                      (userId, gameDataVersion, gameData, payments, life, time, configVersion, groupEvent))
BOOST_DESCRIBE_STRUCT(DataSetResponse, (), (success, version))
BOOST_DESCRIBE_STRUCT(ConfigResponse, (), (config))

std::unique_ptr<UserDataContainer> ServerDataContainer::ReadState() const {
    auto state = std::make_unique<UserDataContainer>();
    state->ReadDataJson(PrintJson(userData));
    // A state without player properties counts as damaged, so that no caller takes a blank player
    // for the real one.
    if (state->playerData.Properties().empty()) throw FormatError("The cloud copy has no player");
    return state;
}

std::unique_ptr<UserDataContainer> DataGetResponse::ReadState() const {
    return HasState() ? gameData->ReadState() : nullptr;
}

std::string DataGetResponse::Summary() const {
    return PrintJson(
        JsonObject{{"userId", userId}, {"gameDataVersion", gameDataVersion}, {"gameData", HasState()}});
}

std::string ServerDataContainer::Fingerprint() const {
    // Layout and hash both shape the number: with either changed, the same data would look like
    // different data.
    return std::to_string(std::hash<std::string>()(PrintJson(userData, JsonLayout::Indented)));
}

template <class Decorator>
Task<DataGetResponse> DataGetApi<Decorator>::Execute(std::string accessToken) {
    Log().Info("Execute");
    Task<DataGetResponse> reading =
        this->template Send<DataGetResponse>("v1/Data/get", {}, std::move(accessToken));
    DataGetResponse response = co_await reading;
    // Stamped here by the device once the answer is in; it isn't among the described members.
    response.ReadAt = Clock::RealTime();
    co_return response;
}
// The body of Execute is in this file, so a further decorator needs its own line here or its calls
// won't link.
template struct DataGetApi<ServerRequestWithAuthV2AtDecorator>;
template struct DataGetApi<ServerRequestWithDeviceAtDecorator>;
template struct DataGetApi<ServerRequestWithSocialAtDecorator>;

Task<DataSetResponse> DataSetAuthV2Api::Execute(int customVersion, const ServerDataContainer& data) {
    return Send<DataSetResponse>("v1/Data/set", {{"version", customVersion}, {"data", WriteJson(data)}});
}

Task<ConfigResponse> ConfigApi::Execute() { return Send<ConfigResponse>("v1/Config/get"); }

} // namespace Tallow
