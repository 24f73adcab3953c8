/*
 * Two taps drive this screen through its hide listener: the showing points it at OnClick, and
 * OnClick clears it while the box opens, then passes it on to HideOnTap. The hiding dims the
 * stage, gives the award and sends the things off. The box lands in a routine of its own, so the
 * showing ends without waiting for it.
 */
#include "town/awards/screens/ItemsAwardScreenView.h"

#include "framework/events/EventsBus.h"
#include "toolkit/audio/AudioClipNames.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

REGISTER_COMPONENT(ItemsAwardScreenView);

Task<> ItemsAwardScreenView::ShowingAwaitable() {
    OpenOnTap(); // who is in haste needn't wait for the box to land
    LightStage();
    // Kept so that OpenBoxAwaitable can stop it: after an early tap the idle clip and the tap text
    // would otherwise cut into the opening.
    _boxArrival = StartRoutine(PresentBox());
    co_return;
}

void ItemsAwardScreenView::LightStage() {
    Object().SetActive(true);
    if (_rewardLabel) Tasks().Run(_rewardLabel->ShowAwaitable());
    _awardRaysAnimator->Play("Show");
    _boxAppearAnimator->Play("BoxAppearEffectAnimation");
}

Task<> ItemsAwardScreenView::PresentBox() {
    _boxAnimation->SetClip("00_appearing", false);
    co_await Seconds(_boxAnimation->ClipDuration("00_appearing"));
    _boxAnimation->SetClip("01_idle", true);
    AskForTap();
}

void ItemsAwardScreenView::OpenOnTap() {
    OverrideHideListener([this] { Tasks().Run(OnClick()); });
}

Task<> ItemsAwardScreenView::OnClick() {
    Log().Info("OnClick");
    OverrideHideListener();
    _tapToContinue->Object().SetActive(false); // a tap does nothing while the box opens
    Audio->Execute<PlayEffectCommand>(AudioClipNames::GiftOpen);
    _boxOpenAnimator->Play("BoxOpenEffectAnimation");
    co_await OpenBoxAwaitable();
    HideOnTap();
    AskForTap();
    _awardView->ShowAsync();
}

Task<> ItemsAwardScreenView::OpenBoxAwaitable() {
    StartSalutes();
    _boxArrival.Stop();
    _boxAnimation->SetClip("02_opening", false);
    co_await Seconds(1.5);
}

void ItemsAwardScreenView::StartSalutes() {
    _saluteSpawner.StartSpawning<AwardScreenSalutesPattern>(Object().Position());
}

void ItemsAwardScreenView::DimStage() {
    OverrideHideListener();
    _saluteSpawner.Stop();
    _awardRaysAnimator->Play("Hide");
    if (_rewardLabel) Tasks().Run(_rewardLabel->HideAwaitable());
    for (const auto& object : *_objectsOnView)
        if (object) object->SetActive(false);
    Tween::Fade(**_tapToContinue, 0, 0.25f);
}

void ItemsAwardScreenView::Give() {
    // The flag is set before the giving, so an award that throws isn't tried again. Without an
    // award the flag stays false.
    if (_award && !std::exchange(RewardReceived, true))
        Guarded("Giving an award", [this] { _award->Give(); });
}

Task<> ItemsAwardScreenView::GiveAndLeave(float pause) {
    DimStage();
    Give();
    co_await Seconds(pause);
    // Not the screen's own task: it may be gone by then.
    Runner->DeferredRun(1, [] { EventsBus::Publish(CustomHideItemsAwardScreenEvent{}); });
    // Started before the things leave and awaited after them, so both run side by side and the
    // longer one sets the end.
    const Tween fade = FadeBackdrop(0.5f);
    co_await _awardView->DisposeAwaitable();
    co_await fade.Over();
}

void ItemsAwardScreenView::OnHidden() {
    // Does nothing after a normal hiding; it catches one that broke off before its own Give. It
    // must precede Destroy, because OnDestroyed reads RewardReceived.
    Give();
    Object().Destroy();
}

void ItemsAwardScreenView::OnDestroyed() {
    _saluteSpawner.Stop();
    EventsBus::Publish(ShowWalletEvent{false});
    if (_award && !RewardReceived) OnRewardNotReceived();
}

void ItemsAwardScreenView::OnRewardNotReceived() { EventsBus::Publish(AchievementRewardNotReceivedEvent{}); }

} // namespace Tallow
