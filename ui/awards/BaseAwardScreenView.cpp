/*
 * Runs an award screen from showing to hiding, with one static handle shared by all screens to
 * tell whether one is up.
 */
#include "ui/awards/BaseAwardScreenView.h"

#include "framework/events/EventsBus.h"

namespace Tallow {

static Handle<BaseAwardScreenView> shownAwardScreen;

bool BaseAwardScreenView::IsAwardScreenActive() { return bool(shownAwardScreen); }

void BaseAwardScreenView::Init() { HideOnTap(); }

void BaseAwardScreenView::OverrideHideListener(Delegate<void()> listener) {
    // Clearing first keeps an earlier listener from acting on the same tap.
    button->Clicked().Clear();
    if (listener) button->Clicked() += std::move(listener);
}

Task<> BaseAwardScreenView::ShowAsync() {
    _isHiding = false;
    co_await Quietly(StartRoutine(Show()));
}

Task<> BaseAwardScreenView::Show() {
    co_await ShowingAwaitable();
    // A hide that began during the showing step may already have cleared the handle; setting it
    // now would leave the screen marked as shown.
    if (!_isHiding) shownAwardScreen = this;
}

void BaseAwardScreenView::HideAsync() {
    if (!std::exchange(_isHiding, true)) Tasks().Run(Hide());
}

Task<> BaseAwardScreenView::Hide() {
    try {
        co_await HidingAwaitable();
    } catch (...) {
        ReportError(std::current_exception(), "Hiding an award screen");
        Object().SetActive(false);
    }
    // Guarded, so that a failure here can't keep the handle from being cleared or the event from
    // going out.
    Guarded("The end of an award screen", [this] { OnHidden(); });
    shownAwardScreen = nullptr;
    EventsBus::Publish(AwardScreenHideEvent{});
}

Task<> BaseAwardScreenView::ShowingAwaitable() {
    Object().SetActive(true);
    co_return;
}

Task<> BaseAwardScreenView::HidingAwaitable() {
    Object().SetActive(false);
    co_return;
}

} // namespace Tallow
