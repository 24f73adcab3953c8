/*
 * Fills the home window and the window that announces the home's next stage. HomeWindowModel::Init
 * turns the day and the home's progress into ready texts, and HomeWindowView::OnShow puts them on
 * screen and passes the achievement's id to the list. Whether that list is focused decides what a
 * tap beside the window and the close button do.
 */
#include "town/windows/buildings/HomeWindows.h"

#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "ui/awards/AwardEvents.h"

namespace Tallow {

REGISTER_COMPONENT(HomeWindowView);
REGISTER_COMPONENT(UpgradeHouseWindowView);

static std::shared_ptr<const Sprite> PictureOfHome(int level) {
    return SpriteAtlasesContainer::Instance()->GetUiSprite(Format("home_{0}", level));
}

void HomeWindowModel::Init() {
    BaseWindowModelWithData::Init();
    // A fraction, not percent: 0.42 goes to the bar as it is and, times 100, reads 42%.
    const float progress = Home->HomeLevelUpProgress();
    // Day() is shown plus one, so a count of 0 reads as day 1.
    viewData = {.DayText = Format("{0} {1}", LocalizationExtensions::Localize("day_key"), Days->Day() + 1),
                .ProgressText = LocalizationExtensions::Localize(
                    Home->GetDaysForLevelUp() > 0 ? "home_window_progress" : "home_window_finished"),
                .DayProgressText = Format("{0:N0}%", progress * 100),
                .LevelUpProgress = progress,
                .DaysForLevelUp = Home->GetDaysForLevelUp() - 1,
                .UnwatchedAchievementId = modelData,
                .HomeLevel = Home->HomeLevel()};
}

void HomeWindowView::OnAwake() {
    _okButton->AddListener([this] { HideClick_Handler(); });
    closeButton->AddListener(Bind(this, &HomeWindowView::NotReceivedReward));
}

void HomeWindowView::OnShow() {
    BaseWindowView::OnShow();
    _dayText->SetValue(viewData.DayText);
    _progressText->SetValue(viewData.ProgressText);
    _dayProgressText->SetValue(viewData.DayProgressText);
    _progressBar->SetValue(viewData.LevelUpProgress);
    _homeImage->SetSprite(PictureOfHome(viewData.HomeLevel));
    _achievements->Show(viewData.UnwatchedAchievementId);
}

void HomeWindowView::HideTap_Handler() {
    // While the list is focused the tap ends here, before the award values are cleared or the base
    // sees it.
    if (_achievements->IsFocused()) return;
    _achievements->ClearAwardValues();
    BaseWindowView::HideTap_Handler();
}

void HomeWindowView::NotReceivedReward() {
    _achievements->ClearAwardValues();
    // The event goes out only while the list is focused; the values above are cleared in either
    // case.
    if (_achievements->IsFocused()) EventsBus::Publish(AwardCloseEvent{});
}

void UpgradeHouseWindowView::OnShow() {
    _homeImage->SetSprite(PictureOfHome(Home->HomeLevel()));
    AnnouncingWindowView::OnShow();
}

} // namespace Tallow
