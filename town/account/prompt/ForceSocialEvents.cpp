/*
 * Decides at the start of a visit whether the sign-in invitation or its reward is due, and carries
 * each out when its turn in the level event queue comes. The map controllers publish the events
 * and the processors do the showing. They share `FirstForceComplete` and `NextTimeForce` in the
 * general data, so that one visit's answer governs the next.
 */
#include "town/account/prompt/ForceSocialEvents.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"

namespace Tallow {

static void SendLevelEvent(LevelEventType type) {
    Log().Info("SendLevelEvent");
    EventsBus::Publish(InsertIntoQueueEvent{2, {.Type = type, .SortingLayer = SortableQueueLayers::Empty}});
}

void ForceSocialMapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void ForceSocialMapController::OnStart() {
    const bool applies = SocialService->IsApplyForceFlow();
    Log().Info(Format("OnStart isApplyForceFlow: {0}", applies));
    if (!applies) return;
    const GeneralData& general = UserDataContainer->generalData;
    if (general.FirstForceComplete()) {
        // Once the first invitation is over, the time must have passed and the level must still be
        // the one the session began with. With a stored time of 1000, the invitation is held back
        // at 1000 and comes at 1001.
        if (ServerTime::ToUnixTimeSeconds() <= general.NextTimeForce() ||
            UserDataContainer->playerData.GetLevel() != general.StartSessionLevel)
            return;
        Log().Info("DrawIcon");
        // The first invitation skips this, because its icon is flown in by
        // `ForceSocialEventProcessor` after the window.
        Icons->BuildIcon(IconTypes::ForceSocial);
    }
    SendLevelEvent(LevelEventType::ForceSocialEvent);
}

void ForceSocialRewardMapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void ForceSocialRewardMapController::OnStart() {
    if (FbDecorator->IsLoggedIn() && !UserDataContainer->generalData.GetSocialReward())
        SendLevelEvent(LevelEventType::ForceSocialGetRewardEvent);
}

Task<> ForceSocialEventProcessor::ExecuteView() {
    if (!Visit->TryInvite()) co_return; // it is due again at the next start
    co_await SocialService->ShowForceWindow();
    GeneralData& general = UserDataContainer->generalData;
    // Stops here if this was a later invitation, whose icon is up already, or if the player has
    // signed in and the flow no longer applies.
    if (general.FirstForceComplete() || !SocialService->IsApplyForceFlow()) co_return;
    general.SetFirstForceComplete(true);
    // A time that is not yet past means that the player chose to postpone, so no icon is wanted.
    if (general.NextTimeForce() >= ServerTime::ToUnixTimeSeconds()) co_return;
    Completion<> landed;
    Icons->BuildWithAnimation(IconTypes::ForceSocial, [landed] { landed.Set(); });
    // Keeps the event running until the icon has arrived.
    co_await landed;
}

Task<> ForceSocialRewardEventProcessor::ExecuteView() {
    // Below this level the event ends with nothing given. The reward stays owed, and
    // `ForceSocialRewardMapController` queues it again at a later start.
    if (UserDataContainer->playerData.GetLevel() >= Tallow::SocialService::FirstRewardLevel)
        co_await SocialService->GetReward();
}

} // namespace Tallow
