/*
 * Plays the three town events of the chest: the girl finds it and its clock starts, its contents
 * are offered once the clock has run out, or the countdown window is shown again. The first event
 * stores the ready time and the play time at the start in the user data; the second reads both
 * back to report how long the chest stood.
 */
#include "town/gifts/treasure/TreasureEvents.h"

#include "analytics/SharedAnalyticsData.h"
#include "data/config/DataHolder.h"
#include "data/config/packs/TreasureConfig.h"
#include "framework/core/ServerTime.h"
#include "town/gifts/treasure/TreasureWindows.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

static std::shared_ptr<const TreasureConfig> ChestConfig() {
    auto config = DataHolder::Instance().TryGetData<TreasureConfig>();
    if (!config) throw NotFoundError("Treasure config not found!!!");
    return config;
}

Task<> TreasureEventProcessor::ExecuteView() {
    const auto config = ChestConfig();
    SetHudHidden(true);
    GeneralData& general = UserData->generalData;
    general.SetStartedTreasurePlayTime(general.GetPlayTimeMinutes());
    // Set and saved before the first wait, so a visit that breaks off amid the camera move or the
    // talk still leaves the clock running.
    general.SetReadyTreasureTime(ServerTime::In(config->Duration));
    UserData->SaveData(UserDataContainer::OnlyChanged);
    Log().Info(Format("ReadyTreasureTime: {0}", general.ReadyTreasureTime()));
    Icons->BuildIcon(IconTypes::Treasure);

    const FlippablePosition place{Chest->Get().CharacterPosition()};
    co_await Camera->MoveToAwaitable({config->Position.x, config->Position.y}, CameraZoom::Middle,
                                     CameraSpeed::Medium, false);
    co_await GirlMover->SetPositionAwaitable(CharacterType::Girl, place);
    co_await SayAt(place.Position, config->Dialogues);
    co_await Windows->ExecuteAndWaitClosed<TreasureWindowModel>();
    SetHudHidden(false);
}

void TreasureEventProcessor::SetHudHidden(bool isHidden) {
    // Publishes a change and nothing else, so OnFailed can call it even if the HUD was not hidden.
    if (std::exchange(_hidesHud, isHidden) != isHidden) EventsBus::Publish(ShowHudEvent{!isHidden});
}

Task<> TreasureGetRewardEventProcessor::ExecuteView() {
    Log().Info("ExecuteView");
    const GeneralData& general = UserData->generalData;
    // With a ready time of 10000 and a Duration of 3600 the clock began at 6400; collected at
    // 13600, it reports 120 minutes.
    const int startTime = general.ReadyTreasureTime() - ChestConfig()->Duration;
    Analytics->LogTreasureCollectEvent((ServerTime::ToUnixTimeSeconds() - startTime) / 60,
                                       SharedAnalyticsData::RunOnNotification ? "push" : "regular",
                                       general.GetPlayTimeMinutes() - general.StartedTreasurePlayTime());
    co_await Watch->OfferReward();
}

Task<> ShowTreasureWindowEventProcessor::ExecuteView() {
    return Windows->ExecuteAndWaitClosed<TreasureWindowModel>();
}

} // namespace Tallow
