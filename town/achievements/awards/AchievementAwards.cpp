/*
 * Presents one achievement award, waits for the player to take it or lose it, and hands it over.
 * `PresentAwaitable` shows the screen and then waits on flags; the screen holds the award and
 * calls `Give`, which runs `GiveAwaitable` and sets them. The base class does the recording,
 * logging and error handling, and the subclasses supply the screen's content and the actual gift.
 */
#include "town/achievements/awards/AchievementAwards.h"

#include "framework/core/Flow.h"
#include "framework/events/EventsBus.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "town/awards/items/DecorationAwardView.h"
#include "town/awards/items/ItemsAwardView.h"
#include "town/awards/screens/ItemsAwardScreenView.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/map/characters/CharacterEvents.h"
#include "town/map/characters/MapCharacter.h"

namespace Tallow {

Task<bool> BaseAchievementAward::PresentAwaitable() {
    // The screen of the award before may still be leaving: only what follows the taking counts.
    const auto onLeaving = [this] { _hasScreenLeft = _isTaken; };
    const Subscription fading = EventsBus::Listen<CustomHideItemsAwardScreenEvent>(onLeaving);
    const Subscription hiding = EventsBus::Listen<AwardScreenHideEvent>(onLeaving);
    // The subscription doubles as a flag: while it is alive, the award is neither taken nor lost.
    _loss = EventsBus::Listen<AchievementRewardNotReceivedEvent>([this] { RewardNotReceived(); });
    co_await ShowAsync();
    // An untaken award is finished when `_loss` has ended. A taken one needs both the gift handed
    // over and the screen gone, which can happen in either order.
    co_await Until([this] { return _isTaken ? _isGiven && _hasScreenLeft : !_loss; });
    co_return _isTaken;
}

void BaseAchievementAward::RewardNotReceived() {
    // Ending it lets `PresentAwaitable` return false, and keeps a repeated event from being logged
    // twice.
    _loss.End();
    Analytics->LogAchievementReceivedEvent(_achievementId, false);
}

Task<> BaseAchievementAward::GiveAwaitable() {
    _isTaken = true;
    // A late event about a lost reward must no longer log this award as not received.
    _loss.End();
    try {
        // Recorded before the gift is handed over, so a failure further on does not leave the
        // stage open to a second claim.
        Progress->OnAwardGiven(_achievementId, _stage, AwardType());
        Analytics->LogAchievementReceivedEvent(_achievementId, true);
        co_await GivingAwaitable();
    } catch (...) {
        ReportError(std::current_exception(), "Giving an achievement's award");
    }
    // Reached after an error too; otherwise `PresentAwaitable` would wait for ever and the claim
    // would never end.
    _isGiven = true;
    EventsBus::Publish(AwardGivenEvent{});
}

Task<> BoostersAchievementAward::ShowAsync() {
    using enum ContentType;
    ItemsAwardViewData view;
    for (const PackageContent& item : _content) {
        ItemAwardViewData& shown = view.Items.emplace_back(
            ItemAwardViewData::Of(item.Type, item.Id, item.Count, item.Duration, item.Duration > 0));
        shown.FliesAsCoins = item.Type == Gold;
        // Content without an icon of its own gets one from the UI atlas: a heart for lives, the
        // package's icon for the rest.
        if (!shown.Icon)
            shown.Icon = SpriteAtlasesContainer::Instance()->GetUiSprite(
                item.Type == Lives ? "heart_reward_icon" : item.PackageIcon);
    }
    auto& screen = Screens->Build<ItemsAwardScreenView>();
    // The screen shares ownership of the award. `shared_from_this` needs an object already held by
    // a `shared_ptr`, which `AchievementAwardFactory` sees to.
    screen.SetAwardItemsView<ItemsAwardView>(view, shared_from_this());
    return screen.ShowAsync();
}

Task<> BoostersAchievementAward::GivingAwaitable() {
    // An exception from here passes through the awaited task and is reported in `GiveAwaitable`.
    ContentHelper->ApplyContent(_content, "achievement award", std::to_string(_achievementId));
    co_return;
}

Task<> DecorationAchievementAward::ShowAsync() {
    const DecorationAchievementAwardViewData view{
        SpriteAtlasesContainer::Instance()->GetUiSprite(_award.Data.GetKey()), _award.Data.Index};
    auto& screen = Screens->Build<ItemsAwardScreenView>();
    screen.SetAwardItemsView<DecorationAwardView>(view, shared_from_this());
    // She is hidden while the award screen is up; `GivingAwaitable` brings her back.
    EventsBus::Publish(ShowCharacterEvent{.Value = false});
    SessionDecorations->AddSessionDecorId(_award.Data.Index);
    return screen.ShowAsync();
}

Task<> DecorationAchievementAward::GivingAwaitable() {
    constexpr int CommentedDecorations = 3;
    // The base class has already recorded the award, so this stores it before the long scene,
    // which may be cut short.
    UserData->SaveData(UserDataContainer::OnlyChanged);
    Analytics->LogDecorGetEvent(_award.Data.Index);
    EventsBus::Publish(ShowCharacterEvent{.Value = true});
    // Read before the first step moves her, and captured by value for the step that takes her
    // back.
    const glm::vec3 before = Positions->GetPosition(CharacterType::Girl);

    Flow flow({}, "Giving decoration award.");
    flow.WithTask([this] { return Mover->SetPositionAwaitable(CharacterType::Girl, {HazelsPlace()}); });
    flow.WithTask([this] { return Decorations->ShowHomeDecorationAwaitable(_award.Data); },
                  "Show decoration");
    // Decorations 0, 1 and 2 get a remark of their own before the closing one; from 3 on there is
    // just the closing one.
    if (_award.Data.Index < CommentedDecorations)
        flow.WithTask([this] { return Say("achievement_decoration_comment_{0}_{1}_key"); });
    flow.WithTask([this] { return Say("achievement_decoration_end_comment_{0}_{1}_key"); });
    flow.WithTask([this, before] { return Mover->SetPositionAwaitable(CharacterType::Girl, {before}); });
    return flow.Run();
}

glm::vec3 DecorationAchievementAward::HazelsPlace() const {
    return {_award.Info.DialoguePosition.x, _award.Info.DialoguePosition.y, 0};
}

Task<> DecorationAchievementAward::Say(const char* keyPattern) {
    // The bubble is placed by where she was sent, not by where she is at the moment.
    const glm::vec2 bubble = MapCharacter::SpeechPositionAt(HazelsPlace());
    // The pattern's {0} becomes the building type's name and {1} the decoration's index, so each
    // decoration has its own text key.
    const DialogueData line{.Data = Format(keyPattern, EnumName(_award.Data.BuildingType), _award.Data.Index),
                            .Position = {bubble.x, bubble.y},
                            .Time = _award.Info.DialogueDuration};
    co_await IShowDialogueCommand::ExecuteAwaitable(line);
}

} // namespace Tallow
