#pragma once
#include "data/resources/PlayerProfile.h"
#include "platform/scene/Component.h"
#include "server/sync/LivesProvider.h"

namespace Tallow {

/// Is there while a friend asks for a life, or one that a friend has sent could be taken.
class InboxMapButton : public Component, public IDependent {
public:
    void OnCreated() override;
    void OnStarted() override { UpdateState(); }

private:
    void UpdateState();

    Dependency<LivesProvider> FriendsLives{this};
    Dependency<PlayerProfile> Profile{this};
};

} // namespace Tallow
