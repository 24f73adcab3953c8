/*
 * Draws one day of the daily bonus window by comparing it with the current and the finished day.
 * Past days show their rewards at once, while the current one plays its opening if its present
 * hasn't been taken. Dispose ends whatever is still playing and removes the item a moment later.
 */
#include "town/gifts/daily/DailyBonusItem.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

REGISTER_COMPONENT(BoxContainer);
REGISTER_COMPONENT(RewardContainer);
REGISTER_COMPONENT(DailyBonusItem);
REGISTER_COMPONENT(DailyBonusAnimateItem);

// For InfinityLives the Count itself is in seconds; other things show a time only if they have a
// Duration. Count 3 with Duration 0 gives "3".
static std::string AmountOf(const PackageContent& item) {
    const int seconds = item.Type == ContentType::InfinityLives ? item.Count : item.Duration;
    return seconds > 0 ? TimeExtensions::ToLivesDuration(std::to_string(seconds))
                       : std::to_string(item.Count);
}

void BoxContainer::Init(int day, int finishedDay) {
    _dayLabel->SetValue(LocalizationExtensions::Localize(Format("daily_window_day_{0}", day)));
    // The list needs an entry at the index `day` itself; `at` throws if there is none.
    _dayLabel->SetMaterial(_fontMaterials->at(size_t(day)));
    _box->SetSprite(FindSprite(Format("db_day_{0}", day)));
    _box->SetNativeSize();
    _box->Object().SetActive(day > finishedDay);
}

void RewardContainer::Init(int day, int currentDay, const std::vector<PackageContent>& content) {
    // With five things and three containers, three are shown, and the row takes the scale at index
    // 2. Icons, counts and scales must therefore be as many as the containers.
    const size_t shown = std::min(content.size(), _containers->size());
    _checkMark->SetActive(day == currentDay);
    _plus->SetActive(shown > 1);
    for (size_t i = 0; i < _containers->size(); ++i) _containers->at(i)->SetActive(i < shown);
    for (size_t i = 0; i < shown; ++i) {
        _icons->at(i)->SetSprite(FindSprite(content[i].PackageIcon));
        _counts->at(i)->SetValue(AmountOf(content[i]));
    }
    if (shown > 0) _row->SetLocalScale(glm::vec3(_rowScales->at(shown - 1)));
    // The current day's row stays hidden here, check mark included, until PlayOpenAnimation shows
    // it.
    Object().SetActive(day < currentDay);
}

void RewardContainer::ReadyToGetAnimation() {
    for (const Handle<Image>& icon : *_icons) icon->SetEnabled(false);
    _checkMark->SetActive(true);
}

SceneObject& RewardContainer::GetRewardTransform(size_t index) const {
    return _icons->at(std::min(index, _icons->size() - 1))->Object();
}

void DailyBonusItem::Init(int day, int finishedDay, int currentDay,
                          const std::vector<PackageContent>& content, bool isTaken,
                          Delegate<void()> onOpened) {
    DIContainerShell::BuildUp(*this);
    _box->Init(day, finishedDay);
    _rewards->Init(day, currentDay, content);
    _hasGold = std::ranges::count(content, ContentType::Gold, &PackageContent::Type) > 0;
    if (day < currentDay) _animator->Play("Taken");
    if (day == currentDay && !isTaken) Tasks().Run(PlayOpenAnimation(std::move(onOpened)));
}

Task<> DailyBonusItem::PlayOpenAnimation(Delegate<void()> onOpened) {
    // Puts the callback off until after Init has returned.
    co_await NextLateUpdate();
    onOpened();
    Audio->Execute<PlayEffectCommand>(AudioClipNames::DailyAwardUnlock);
    _animator->Play("GetDailyBonus");
    co_await Seconds(2.2);
    _rewards->Object().SetActive(true);
}

void DailyBonusItem::ReadyToGetAnimation() {
    // An animator left running could overwrite what is set by hand below.
    _animator->SetEnabled(false);
    _box->HideBox();
    _rewards->ReadyToGetAnimation();
}

void DailyBonusItem::Dispose() {
    // Clearing must come first, or it would drop Leave as well.
    Tasks().Clear();
    Tasks().Run(Leave());
}

Task<> DailyBonusItem::Leave() {
    co_await Seconds(0.17);
    Object().Destroy();
}

} // namespace Tallow
