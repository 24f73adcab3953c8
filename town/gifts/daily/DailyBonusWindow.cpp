/*
 * Shows the daily gift and hands it out. The model copies the service's state into viewData; the
 * view draws its slots from that copy and reaches the service again only through the OnGetReward
 * delegate. While a gift with a slot is due, the get button stays hidden until the box is reported
 * open; a press then counts, logs, grants and animates the gift, in that order, before the window
 * hides. viewData.IsGettingCurrent is the shared switch: it means the gift is taken, and it
 * decides the owl's animation, the ways out and whether a press may still grant anything.
 */
#include "town/gifts/daily/DailyBonusWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

REGISTER_COMPONENT(OwlWindowObject);
REGISTER_COMPONENT(DailyBonusWindowView);

void DailyBonusWindowModel::Init() {
    using LocalizationExtensions::Localize;
    BaseWindowModelWithData::Init();
    // Comes before the reads below, so that the day which is logged and the day which is drawn are
    // both read after the check.
    Bonus->CheckCurrentDay();
    Analytics->LogShowDailyMissionWindowEvent(Bonus->GetCurrentDay(), modelData.Source);
    const bool isTaken = Bonus->IsGettingCurrent();
    viewData = {.GetButtonText = Localize(isTaken ? "daily_bonus_close_button" : "daily_bonus_get_button"),
                .InfoText =
                    Localize(isTaken ? "daily_bonus_info_label" : "daily_bonus_window_not_get_info_label"),
                .CurrentDay = Bonus->GetCurrentDay(),
                .SpendedDay = Bonus->GetSpendedDay(),
                .IsGettingCurrent = isTaken,
                .OnGetReward = Bind(this, &DailyBonusWindowModel::GetReward),
                .Rewards = Bonus->GetAllContent()};
}

void OwlWindowObject::SetState(const std::vector<SkeletonAnimationClipData>& clips, bool loop) {
    _transition.Init(*_skeleton, clips);
    _transition.Start(loop);
}

void DailyBonusWindowView::OnAwake() {
    _getButton->AddListener(Bind(this, &DailyBonusWindowView::OnGetButtonlistener));
    OverrideCloseButtonHandler(Bind(this, &DailyBonusWindowView::OnGetButtonlistener));
}

void DailyBonusWindowView::OnShow() {
    BaseWindowView::OnShow();
    Audio->Execute<PlayEffectCommand>(AudioClipNames::OwlReward);
    _getButton->Object().SetActive(false);
    _getButtonText->SetValue(viewData.GetButtonText);
    _infoLabel->SetValue(viewData.InfoText);
    closeButton->Object().SetActive(viewData.IsGettingCurrent);
    viewData.IsGettingCurrent ? _owl->PlayIdleSequence() : _owl->PlayLookSequence();
    FillItems();
    // Needs FillItems to have run. Days count from 0, so with seven slots day 6 still waits for
    // its box, while day 7 has no slot to report back and the button must come at once, or the
    // player would have no way out.
    const bool opensBox = !viewData.IsGettingCurrent && size_t(viewData.CurrentDay) < _items.size();
    if (!opensBox) Tasks().Run(ShowButtonAnimation(0));
}

void DailyBonusWindowView::OnHide() {
    BaseWindowView::OnHide();
    for (const Handle<DailyBonusItem>& item : std::exchange(_items, {})) item->Dispose();
}

void DailyBonusWindowView::HideTap_Handler() {
    if (viewData.IsGettingCurrent) HideClick_Handler();
}

void DailyBonusWindowView::FillItems() {
    int day = 0;
    for (SceneObject* parent : _itemsContainer->Children()) BuildItem(*parent, day++);
    BuildItem(**_bigItemParent, day);
}

void DailyBonusWindowView::BuildItem(SceneObject& parent, int day) {
    // Days arrive in rising order, so once one lacks a reward the later ones do too. No gap can
    // form, and an item's index in _items is its day.
    if (day >= std::ssize(viewData.Rewards)) return;
    DailyBonusItem& item = _itemTemplate->Instantiate(&parent);
    item.Init(day, viewData.SpendedDay, viewData.CurrentDay, viewData.Rewards[size_t(day)],
              viewData.IsGettingCurrent, Bind(this, &DailyBonusWindowView::OnCompleteOpenedBox));
    _items.emplace_back(&item);
}

Task<> DailyBonusWindowView::ShowButtonAnimation(float delay) {
    co_await Seconds(delay);
    _buttonAnimator->Play("ShowButton");
    _getButton->Object().SetActive(true);
}

void DailyBonusWindowView::OnGetButtonlistener() {
    // The flag is set before the gift is taken, so a second press just hides the window.
    if (!std::exchange(viewData.IsGettingCurrent, true))
        Guarded("Taking the daily bonus", [this] { TakeReward(); });
    HideClick_Handler();
}

void DailyBonusWindowView::TakeReward() {
    AnalyticsData& counters = UserData->analyticsData;
    // Raised before the event goes out: a counter of 4 is stored as 5 and reported as 5.
    counters.SetDayliBonusCounter(counters.DayliBonusCounter() + 1);
    Analytics->DailyGet(viewData.CurrentDay, counters.DayliBonusCounter());
    viewData.OnGetReward();
    // BuildItem adds an item only for a day that has a reward, so this one check covers both
    // lists.
    if (const auto day = size_t(viewData.CurrentDay); day < _items.size())
        PlayGetAnimation(*_items[day], viewData.Rewards[day]);
}

void DailyBonusWindowView::PlayGetAnimation(DailyBonusItem& slot,
                                            const std::vector<PackageContent>& content) {
    // A day with gold is shown by its coins alone: the return skips the icons of anything else in
    // the content.
    if (slot.HasGold()) {
        const int gold = std::ranges::find(content, ContentType::Gold, &PackageContent::Type)->Count;
        ContentHelper->CountGiftedGold(gold);
        Tasks().Run(Coins->Fly<CubicCoinsToIterations>(gold, slot.Object().Position()));
        return;
    }
    for (size_t i = 0; i < content.size(); ++i) {
        // Placed beside the window rather than inside it, because the window starts to hide right
        // after this method while the icons are still on their way.
        DailyBonusAnimateItem& item = _animateItem->Instantiate(Object().Parent());
        item.Draw(content[i].PackageIcon);
        SceneObject& icon = item.Object();
        icon.SetPosition(slot.GetRewardTransform(i).Position());
        // The delay grows with the index: at a step of 0.2 the first three icons wait 0, 0.2 and
        // 0.4. The last callback destroys the icon, which is kept nowhere else here.
        MoveIconHelper::MoveBonusIcon(
            icon, PlayButton->Object(), *_moveSetting, _moveSetting->DelaySecondMoveItem * float(i),
            Bind(&*PlayButton, &OpenM3Button::PlayShakeAnimation), [&icon] { icon.Destroy(); });
    }
    slot.ReadyToGetAnimation();
}

} // namespace Tallow
