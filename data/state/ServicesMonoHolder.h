#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// The device's notifications, as far as sessions begin and end with them. This one has none.
class SessionNotifications {
public:
    virtual ~SessionNotifications() = default;
    virtual bool IsNotificationEnabled() const { return false; }
    /// Plans anew what the player is told while he is away.
    virtual void RestoreAllNotifications() {}
    /// Takes back what was planned or shown.
    virtual void CheckAndClearNotifications() {}
};

/// Keeps the player's state safe while he plays: all is saved every 20 seconds while a change waits for the
/// server, and when the game ends. Also begins and ends the sessions, with the focus of the game.
class ServicesMonoHolder : public SSingleton<ServicesMonoHolder>, public IDependent {
public:
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::SessionNotifications> SessionNotifications{this};

    /// Nothing happens before it. Once the state is loaded.
    void InitContainer();

    void OnUpdate() override;
    void OnFocus(bool hasFocus) override;
    void OnDestroyed() override;

private:
    void BeginSession();
    void EndSession();
    /// The player has agreed to both his data being kept and being notified.
    bool MayNotify() const;

    bool _inited = false;
    float _currentTime = 0; // since the last save
};

} // namespace Tallow
