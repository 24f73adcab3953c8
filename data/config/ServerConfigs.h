#pragma once
#include "platform/core/Json.h"

/// What the game server's configuration says about levels and downloads.
namespace Tallow {

/// Where data packs are downloaded from: "proto://host/map", or a pack's file in place of the map.
struct Cdn {
    std::string proto, host, map;
};
BOOST_DESCRIBE_STRUCT(Cdn, (), (proto, host, map))

struct General {
    int lastLevel = 0;              // that can be played
    int serverDataSyncInterval = 0; // in levels; 0 for every time
};
BOOST_DESCRIBE_STRUCT(General, (), (lastLevel, serverDataSyncInterval))

} // namespace Tallow
