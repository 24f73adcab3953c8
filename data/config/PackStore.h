#pragma once
#include "platform/core/OrderedMap.h"

#include <string>

/// The data packs that came from the server, as `EncryptedResourceProvider` keeps them. An old one serves
/// until the new one is whole on the disk, whenever the game may end.
namespace Tallow::PackStore {

/// Each pack's folder, and its path on the server with "?SIZE".
using Map = OrderedMap<std::string, std::string>;
struct Pack {
    std::string Key, Value, Archive;
};

/// What the game reads, the packs that it was built with included.
Map Installed();
/// What has arrived and isn't installed.
Map Kept();

/// Takes in a pack that has arrived. A damaged one throws.
void Keep(const Pack& pack);
/// Those that were kept replace their folders. Cut off, that begins anew at the next start.
void InstallKept();
/// After an update of the game: the levels that it lacks and an earlier version had fetched serve on, until
/// they are fetched anew.
void TakeOverLevels();

} // namespace Tallow::PackStore
