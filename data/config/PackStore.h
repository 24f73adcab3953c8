#pragma once
#include "platform/core/OrderedMap.h"

#include <string>

/// The data packs that came from the server, as `EncryptedResourceProvider` keeps them.
namespace Tallow::PackStore {

/// Each pack's folder, and its path on the server with "?SIZE".
using Map = OrderedMap<std::string, std::string>;
struct Pack {
    std::string Key, Value, Archive;
};

/// What the game reads, the packs that it was built with included.
Map Installed();
/// What waits for the next start.
Map Kept();

/// The pack replaces its folder. A damaged one throws, and the folder stays as it was.
void Install(const Pack& pack);
/// For a pack that came too late for this run.
void Keep(const Pack& pack);
/// At the start, before anything reads a pack. One that was cut off begins anew.
void InstallKept();

} // namespace Tallow::PackStore
