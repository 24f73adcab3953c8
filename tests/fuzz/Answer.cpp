#include "data/config/ServerConfigs.h"
#include "server/api/ServerCommunicator.h"
#include "tests/fuzz/Fuzz.h"

/// An answer of the game server, with its configuration.
void Tallow::Read(std::string_view input) {
    const UniformResponse answer = ServerCommunicator().ProcessResponse(ParseJson(input));
    ServerConfig config;
    ReadJson(answer.Data.at("config"), config);
    ParseJson(ToJson(config));
}
