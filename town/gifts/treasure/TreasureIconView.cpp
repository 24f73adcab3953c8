/*
 * Shows the time left until the stored ready time, redraws it on each second tick and takes its
 * icon off the panel at zero; a tap opens the chest's window.
 */
#include "town/gifts/treasure/TreasureIconView.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/TimeExtensions.h"
#include "town/gifts/treasure/TreasureWindows.h"

namespace Tallow {

REGISTER_COMPONENT(TreasureIconView);

void TreasureIconView::Init(IconTypes type, const OfferViewData* data) {
    BaseIconView::Init(type, data);
    // Has to come before the lines below, which use the dependencies.
    DIContainerShell::BuildUp(*this);
    _button->AddListener([this] { Windows->Execute<TreasureWindowModel>(); });
    _ticks = Timers->OnSecondTick.Subscribe([this] { Tick(); });
    Draw();
}

int TreasureIconView::SecondsLeft() const {
    return std::max(0, UserData->generalData.ReadyTreasureTime() - ServerTime::ToUnixTimeSeconds());
}

void TreasureIconView::Draw() { _timerLabel->SetValue(TimeExtensions::ToHhMmSs(SecondsLeft())); }

void TreasureIconView::Tick() {
    if (SecondsLeft() > 0) return Draw();
    // Ended first, so that no later tick asks for the removal again.
    _ticks.End();
    Panel().RemoveIcon<TreasureIconView>();
}

} // namespace Tallow
