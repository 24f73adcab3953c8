/*
 * Turns a worker's data into a page, its two hire buttons and a countdown, and books a paid hire.
 * The derived windows decide what a hire does; here the presses are just passed on to them. The
 * countdown's model reports to the window itself, so it lives no longer than the terms it was made
 * for, and ends when the window hides.
 */
#include "town/workers/windows/BaseWorkerWindowView.h"

#include "framework/localization/LocalizationContainer.h"

namespace Tallow {

std::string HelperOkText(const std::string& key) {
    return LocalizationExtensions::Localize(key.empty() ? "ok_button_key" : key);
}

void BaseWorkerWindowView::OnAwake() {
    BaseHelperWindowView::OnAwake();
    _temporalHireButton->Init([this] { HireForTime(); });
    _eternalHireButton->Init([this] { HireForEver(); });
}

auto BaseWorkerWindowView::PageOf(const WorkerWindowViewData& data) const -> Page {
    // He can be hired later if another building's levels are on now, he isn't free, both hires are
    // offered and his building has a level to come. The story's end is tested apart, because
    // IsOfThisLevel is false then too.
    const bool isWaiting = !IsOfThisLevel(data.WorkerInfo) && !data.Free && data.TemporalHireData.Active &&
                           data.EternalHireData.Active && !StoryEnd->IsReached() &&
                           Levels->Next(data.WorkerInfo.ForBuilding);
    const std::string later = isWaiting ? "\n" + LocalizationExtensions::Localize("hire_later_key") : "";
    return {.Title = data.Title,
            .Description = data.DescriptionText + later,
            .OkText = data.OkButtonText,
            .Banner = data.BannerSprite,
            .Figure = "Map/UI/Workers/" + data.WorkerInfo.GetKey(),
            .ShowsClose = !data.CloseButtonDisabled};
}

void BaseWorkerWindowView::ShowTerms(const WorkerWindowViewData& data, bool sells) {
    using LocalizationExtensions::Localize;
    // Where OK stands in their place the buttons get blank data, which also clears the offer of an
    // earlier page.
    _temporalHireButton->SetContent(sells ? data.TemporalHireData : BuyButtonData{});
    _eternalHireButton->SetContent(sells ? data.EternalHireData : BuyButtonData{});

    _inProgressObject->SetActive(data.ShowTimer);
    // The old model goes even when no new one follows, or it would go on writing its time into
    // this page.
    _stringTimerModel = nullptr;
    if (!data.ShowTimer) return;
    const auto format = [](const char* larger, const char* smaller) {
        // Both numbers have at least two digits: 5 and 7 become "05" and "07", each before its
        // localized unit.
        return "{0:00}" + Localize(larger) + " {1:00}" + Localize(smaller);
    };
    _stringTimerModel = TimerModelsFactory().Build<StringTimerModel>(
        data.TimerData, static_cast<ITimerDependent<std::string>*>(this));
    // Set before Start, as the first text may arrive with OnTimerStart.
    _stringTimerModel->SetFormat(format("minutes_key", "seconds_key"), format("hours_key", "minutes_key"));
    _stringTimerModel->Start();
}

void BaseWorkerWindowView::OnHide() {
    BaseHelperWindowView::OnHide();
    _stringTimerModel = nullptr;
}

bool BaseWorkerWindowView::PayHire(const WorkerInfo& worker, const char* kind, int price, bool forEver) {
    // The spending is reported only after Pay has taken the gold; a refusal leaves no trace in the
    // analytics. The item's name tells the two hires apart by "forever_" or "hire_" before the
    // worker's key.
    if (!Pay({price, (forEver ? "forever_" : "hire_") + worker.GetKey(), "bonusGenerator_window"}))
        return false;
    Analytics->SpendCurrency(kind, forEver ? "permanently" : "temporal", worker.GetKey(), price);
    return true;
}

} // namespace Tallow
