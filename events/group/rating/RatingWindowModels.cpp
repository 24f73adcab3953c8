/*
 * Supplies what sets one rating window apart from another: the character beside the list, and
 * made-up groups for trying the windows out. The characters are driven only by events on the bus,
 * a cheer first and an idle pose after a fixed wait. The fake models replace the fetching of the
 * list and, for the booster event, also the settling and the prizes.
 */
#include "events/group/rating/RatingWindowModels.h"

#include "events/group/WaterCarrier.h"
#include "framework/core/ServerTime.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

Task<> BoosterEventRatingWindowModel::ShowCharacter() {
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = true, .WithAnimation = AnimationType::Like});
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::RevididiEahSnd);
    // The idle pose is sent only after this wait, so the cheer has 4.5 seconds to play.
    co_await RealMilliseconds(4500);
    EventsBus::Publish(PlayMatch3CharacterAnimationEvent{AnimationType::LikeIdle});
}

void BoosterEventRatingWindowModel::HideCharacter() {
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = false});
}

Task<> WinnersEventRatingWindowModel::ShowCharacter() {
    EventsBus::Publish(ShowWinnersEventCharacterEvent{{.Value = true, .WithAnimation = AnimationType::Like}});
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::EvGoldChampionAnim);
    co_await RealMilliseconds(3300);
    EventsBus::Publish(PlayWinnersEventCharacterAnimationEvent{{AnimationType::SecondIdle}});
}

void WinnersEventRatingWindowModel::HideCharacter() {
    EventsBus::Publish(ShowWinnersEventCharacterEvent{{.Value = false}});
}

static constexpr int MadeUpMembers = 25;

Task<GroupEventRatingWindowViewData> FakeBoosterEventRatingWindowModel::Fetch() {
    // End is the clock itself, so no time is ever left, whenever it is asked.
    GroupEventRatingWindowViewData data{.End = ServerTime::UtcNow};
    // Index 14 is the fifteenth item, which agrees with the 15 that Settle returns.
    for (int i = 0; i < MadeUpMembers; ++i)
        data.Items.push_back({.IsMy = i == 14,
                              .Name = Format("User{0}", i),
                              .Score = 10 + i,
                              .BoosterType = SlotType::Petard});
    Log().Info("Init FakeBoosterEventRatingWindowModel");
    co_return data;
}

Task<std::optional<int>> FakeBoosterEventRatingWindowModel::Settle(Prizes) {
    Log().Info("Finish fake booster event");
    co_return 15;
}

/// She needn't cheer at each look.
Task<> FakeBoosterEventRatingWindowModel::ShowCharacter() {
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = true, .WithAnimation = AnimationType::LikeIdle});
    co_return;
}

auto FakeBoosterEventRatingWindowModel::GetPrizes() const -> Prizes {
    return Provider->Config() ? Prizes{*Provider->Config(), 1} : Prizes();
}

Task<GroupEventRatingWindowViewData> FakeWinnersEventRatingWindowModel::Fetch() {
    // The end is worked out once and captured, so it stays put while the countdown runs.
    GroupEventRatingWindowViewData data{
        .End = [end = ServerTime::UtcNow() + std::chrono::days(14)] { return end; }};
    // Counting down puts the best score first: 2400, 2300, 2200, then the player's 2100 in fourth
    // place.
    for (int i = MadeUpMembers - 1; i >= 0; --i)
        data.Items.push_back({.IsMy = i == 21, .Name = Format("User{0}", i), .Score = 100 * i});
    co_return data;
}

} // namespace Tallow
