/*
 * The showing waits on _closed, which Close sets when an AwardScreenHideEvent arrives. The opening
 * runs as a separate routine, so a tap can cut it short. Ticks compare the event's end with the
 * server's time and ask for the hiding once it is reached.
 */
#include "town/awards/screens/WinnersEventInfoScreenView.h"

#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/EngineExtensions.h"
#include "toolkit/audio/AudioClipNames.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

REGISTER_COMPONENT(WinnersEventInfoScreenView);

void WinnersEventInfoScreenView::Init() {
    // Until the window has opened, a tap just finishes the opening; from then on a tap hides.
    OverrideHideListener(Bind(this, &WinnersEventInfoScreenView::FinishAnimation));
    _screenHidings = EventsBus::Listen<AwardScreenHideEvent>([this] { Tasks().Run(Close()); });
}

void WinnersEventInfoScreenView::OnStarted() {
    if (!Timers) return; // not the factory's
    if (const auto* event = WinnersEvent->CurrentWinnerEventConfig()) _endTime = event->end;
    _ticks = Timers->OnSecondTick.Subscribe(Bind(this, &WinnersEventInfoScreenView::Tick));
    // Checks at once, so an event that is already over doesn't wait for the first tick.
    Tick();
}

void WinnersEventInfoScreenView::Tick() {
    if (_endTime <= ServerTime::UtcNow()) HideAsync();
}

Task<> WinnersEventInfoScreenView::ShowingAwaitable() {
    // Close listens from Init on and may have run before the showing; then the HUD stays as it is
    // and nothing opens.
    if (_closed.IsSet()) co_return;
    EventsBus::Publish(ShowHudEvent{.Value = false});
    _hasHiddenHud = true;
    _opening = StartRoutine(Open());
    co_await _closed;
}

Task<> WinnersEventInfoScreenView::Open() {
    co_await RealMilliseconds(350);
    Audio->Execute<PlayEffectCommand>(AudioClipNames::EvGoldInfoDlg);
    _animator->Play("OpenWindow");
    co_await RealMilliseconds(1500);
    HideOnTap();
}

void WinnersEventInfoScreenView::FinishAnimation() {
    _opening.Stop();
    _animator->Play("OpenWindow", 1);
    HideOnTap();
}

Task<> WinnersEventInfoScreenView::Close() {
    // Ended first, so that another hide event during the closing clip doesn't run Close again.
    _screenHidings.End();
    _ticks.End();
    _opening.Stop();
    OverrideHideListener();
    _closed.Set();
    Guarded("After the winners' information", _hideCallback);
    if (_hasHiddenHud) EventsBus::Publish(ShowHudEvent{.Value = true});
    // If the window never began to open, there is nothing to play backwards from, and the object
    // goes at once.
    if (_animator->State() == "OpenWindow")
        co_await EngineExtensions::PlayAwaitable(*_animator, "CloseWindow");
    Object().Destroy();
}

} // namespace Tallow
