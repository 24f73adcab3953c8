/*
 * Puts the gift box between two clips of its own: the box begins when "Appear" has ended, and
 * "Disappear" begins when the things have left.
 */
#include "town/awards/screens/NewDayAwardScreenView.h"

#include "framework/core/Flow.h"

namespace Tallow {

REGISTER_COMPONENT(NewDayAwardScreenView);

Task<> NewDayAwardScreenView::ShowingAwaitable() {
    _objectsRoot->SetActive(false);
    Object().SetActive(true);
    co_await EngineExtensions::PlayAwaitable(*_animator, "Appear");
    _objectsRoot->SetActive(true);
    co_await ItemsAwardScreenView::ShowingAwaitable();
}

// Unlike the base's hiding, this one doesn't call Give, so the award waits for OnHidden.
Task<> NewDayAwardScreenView::HidingAwaitable() {
    DimStage();
    return Flow({}, "Hiding new day award screen.")
        .WithTask([]() -> Task<> { co_await Seconds(0.5); })
        .WithTask([this] { return _awardView->DisposeAwaitable(); })
        .WithVoid([this] { _objectsRoot->SetActive(false); })
        .WithTask([this] { return EngineExtensions::PlayAwaitable(*_animator, "Disappear"); })
        .Run();
}

void NewDayAwardScreenView::OnRewardNotReceived() {
    const int level = MapProgression->GetCurrentLevel();
    // A level that ends no day in the data logs nothing, and one listed twice still logs a single
    // event.
    if (std::ranges::count(Days->DaysData(), level, &DayData::Level) > 0)
        Analytics->LogDayCompleteEvent(Days->GetNewDayAward(level), false);
}

} // namespace Tallow
