#pragma once
#include "data/config/DataHolder.h"
#include "data/config/EncryptedResourceProvider.h"

namespace Tallow {

/// While one lives, a test may change the registry and the downloaded packs: afterwards the game's own are
/// back.
struct BuiltInPacks {
    ~BuiltInPacks() {
        EncryptedResourceProvider::Instance().Reset();
        DataHolder::Instance().LoadConfigs();
    }
};

} // namespace Tallow
