/*
 * Drives the saving of the player's state from the game's callbacks: frame updates, focus changes
 * and destruction. InitContainer has to run first, since the callbacks use injected dependencies
 * and do nothing until then. A session's start refreshes the data and empties its lists of
 * boosters and bonuses.
 */
#include "data/state/ServicesMonoHolder.h"

#include "data/PlayerEvents.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Clock.h"

namespace Tallow {

REGISTER_COMPONENT(ServicesMonoHolder);

void ServicesMonoHolder::InitContainer() {
    DIContainerShell::BuildUp(*this);
    // Set only after BuildUp, so that no callback reaches a dependency before it is filled in.
    _inited = true;
    _currentTime = 0;
}

void ServicesMonoHolder::OnUpdate() {
    constexpr float SaveInterval = 20;
    if (!_inited) return;
    _currentTime += Clock::DeltaTime();
    if (_currentTime < SaveInterval) return;
    // Starts from 0 again, dropping the excess: a frame of 0.5 after 19.75 saves at 20.25, and the
    // next save is a full 20 seconds away.
    _currentTime = 0;
    UserDataContainer->SaveChangedData();
}

void ServicesMonoHolder::OnFocus(bool hasFocus) {
    if (!_inited) return;
    if (hasFocus)
        BeginSession();
    else if (MayNotify())
        EndSession();
}

void ServicesMonoHolder::OnDestroyed() {
    if (_inited) UserDataContainer->SaveChangedData();
}

bool ServicesMonoHolder::MayNotify() const {
    return UserDataContainer->generalData.GdprAccept() && SessionNotifications->IsNotificationEnabled();
}

void ServicesMonoHolder::EndSession() {
    Guarded("Planning the notifications", [&] { SessionNotifications->RestoreAllNotifications(); });
    // Comes before the save, so that the new play time is part of it.
    UserDataContainer->generalData.RecalcPlayTime();
    UserDataContainer->SaveChangedData();
    EventsBus::Publish<SessionEndedEvent>({});
}

void ServicesMonoHolder::BeginSession() {
    UserDataContainer->UpdateData();
    UserDataContainer->boostersData.ClearSessionBoostersList();
    UserDataContainer->bonusesData.ClearSessionBonusList();
    // Published before the check below, so listeners hear of the session even when notifications
    // are off.
    EventsBus::Publish<SessionStartedEvent>({});
    if (!MayNotify()) return;
    UserDataContainer->generalData.InitializeDateTime = ServerTime::ToUnixTimeSeconds();
    SessionNotifications->CheckAndClearNotifications();
}

} // namespace Tallow
