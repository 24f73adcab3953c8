#pragma once
#include "data/resources/PlayerProfile.h"
#include "platform/scene/Component.h"
#include "server/sync/LivesProvider.h"
#include "ui/hud/PlayerResourcesUI.h"

namespace Tallow {

/// Is there while a friend asks for a life, or one that a friend has sent could be taken. It leads to the
/// window of the lives, where both can be done.
class InboxMapButton : public Component, public IDependent {
public:
    void OnCreated() override;
    void OnStarted() override { UpdateState(); }

private:
    void UpdateState();

    Dependency<LivesProvider> FriendsLives{this};
    Dependency<PlayerProfile> Profile{this};
    Dependency<PlayerResourcesUI> Resources{this};
};

} // namespace Tallow
