/*
 * Decides when the HUD is seen by counting the requests to hide it. Window, award and direct
 * events lead to OnShowHudEvent, where each controller changes the count and shows the view at 0.
 * A close waits a frame and first squares the count with the windows still open.
 * EventsHUDController also passes its state on to the character.
 */
#include "ui/hud/HUDControllers.h"

#include "data/story/LevelEventExecutingEvent.h"
#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Waits.h"
#include "ui/Match3CharacterEvents.h"
#include "ui/awards/AwardEvents.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

/// Gold is spent in that window, or flies out of it.
static bool NeedsWallet(const IWindowModel* window) {
    return WindowModelExtensions::IsWorkerWindow(window) ||
           (window && window->Is<ForceFbConfirmWindowModel>());
}

void BaseHUDController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void BaseHUDController::OnStart() {
    View->Init();
    const auto keep = [this](Subscription subscription) {
        _subscriptions.push_back(std::move(subscription));
    };
    keep(EventsBus::Listen<ShowHudEvent>(Bind(this, &BaseHUDController::OnShowHudEvent)));
    keep(EventsBus::Listen<OpenWindowEvent>(Bind(this, &BaseHUDController::OnOpenWindowEvent)));
    keep(EventsBus::Listen<CloseWindowEvent>(
        [this](const CloseWindowEvent& event) { Tasks().Run(ShowAfterClose(event.ClearWindowsQueue)); }));
    // One request, taken back by either of the next two events.
    keep(EventsBus::Listen<AwardGivingEvent>([this] { OnShowHudEvent({false}); }));
    keep(EventsBus::Listen<AwardGivenEvent>([this] { OnShowHudEvent({true}); }));
    keep(EventsBus::Listen<AwardEmptyEvent>([this] { OnShowHudEvent({true}); }));
    keep(EventsBus::Listen<ShowWalletEvent>([this](const ShowWalletEvent& event) {
        if (View) View->SetWalletVisible(event.Visible);
    }));
}

int BaseHUDController::ProcessHideRequestCounter(const ShowHudEvent& event) {
    // Kept at 0 or above, so a show too many can't cancel a later hide.
    return _hideRequested = std::max(0, _hideRequested + (event.Value ? -1 : 1));
}

void BaseHUDController::SetVisible(bool isVisible, bool needWallet) {
    if (View) View->SetVisible(isVisible, false, needWallet);
}

void BaseHUDController::OnOpenWindowEvent(const OpenWindowEvent& event) {
    ++_windowsOpened;
    OnShowHudEvent({false, NeedsWallet(event.WindowModel.get())});
}

Task<> BaseHUDController::ShowAfterClose(bool wasClearing) {
    const Handle<WindowsController> windows = WindowsController::Current();
    const ShowHudEvent request{true, NeedsWallet(windows->GetTopWindow().get())};
    const int openedBefore = _windowsOpened;
    co_await NextFrame();
    if (!windows) co_return;

    // Each window that is open now keeps its request; one more is for this close to take back.
    const int open = int(windows->Windows().size());
    // With one window open and a count of 1 this makes 2, so the close takes back its own and
    // leaves the window's. After a clearing with none open it makes 1, whatever stood before, and
    // the HUD returns.
    if (wasClearing || (open > 0 && _hideRequested <= open)) _hideRequested = open + 1;
    // A window that opened meanwhile has set the wallet already; counting alone keeps this older
    // request from changing it. At 1 the view must be shown, so that goes the full way.
    if (_windowsOpened != openedBefore && _hideRequested > 1)
        ProcessHideRequestCounter(request);
    else
        OnShowHudEvent(request);
}

void HUDController::OnInitialize() {
    BaseHUDController::OnInitialize();
    _firstLevelEvent =
        EventsBus::Listen<LevelEventExecutingEvent>([this](const LevelEventExecutingEvent& event) {
            // Stands until OnLevelEventsDone; the listening ends after the first event, whatever
            // its type.
            if (event.Data.Type != LevelEventType::UnlockInterface) OnShowHudEvent({false});
            _firstLevelEvent.End();
        });
}

void HUDController::OnLevelEventsDone() {
    if (Progression->GetLastLevel() > 1) OnShowHudEvent({true});
}

void HUDController::OnShowHudEvent(const ShowHudEvent& event) {
    // With nothing to take back, the view stays as it is.
    if (event.Value && HideRequests() == 0) return;
    _hudShown = ProcessHideRequestCounter(event) == 0;
    SetVisible(_hudShown, event.NeedWallet);
}

void EventsHUDController::OnShowHudEvent(const ShowHudEvent& event) {
    // A show at 0 passes here, so OnLevelEventsDone shows the HUD even when nothing had hidden it.
    const bool isShown = ProcessHideRequestCounter(event) == 0;
    SetVisible(isShown, event.NeedWallet);
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = isShown, .WithAnimation = AnimationType::Idle});
}

} // namespace Tallow
