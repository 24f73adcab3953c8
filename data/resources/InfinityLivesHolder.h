/*
 * Compares the server's time with the saved end whenever it is asked, so nothing has to switch the
 * state off.
 */
#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

/// Whether the player's lives are unlimited just now.
class InfinityLivesHolder : public IDependent {
public:
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};

    // At the end second itself it is already over.
    bool IsActive() const { return ServerTime::ToUnixTimeSeconds() < EndTime(); }
    int EndTime() const {
        return UserDataContainer->playerData.GetProperty(GamePropertyNames::InfinityLivesEnd);
    }
};

} // namespace Tallow
