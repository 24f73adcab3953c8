/*
 * Gives an event's icon its countdown, and lets its lock decide what a tap and the end of the time
 * do. Init starts one of two countdowns, whose callbacks return to the icon; the subscription is
 * therefore its member.
 */
#include "events/EventIconView.h"

#include "events/AnnouncementEventModelViewData.h"
#include "events/EventCountdown.h"
#include "framework/container/DIContainerShell.h"
#include "ui/hud/icons/IconPanelContainer.h"

namespace Tallow {

void EventIconView::Init(IconTypes type, const OfferViewData* data) {
    BaseIconViewWithLock::Init(type, data);
    DIContainerShell::BuildUp(*this);
    _button->AddListener(Bind(this, &EventIconView::OnClick));
    if (IsLocked()) {
        const auto end = EndOfAnnounced(UserDataContainer->announcementEventData, Kind());
        _countdown =
            CountDown(*TimerManager, **timerLabel, end, TimeLeft::Padded, Bind(this, &EventIconView::Remove));
    } else {
        const auto end = EndOfCurrent(Event());
        _countdown = CountDown(*TimerManager, **timerLabel, end, TimeLeft::Short, [this, end] {
            // Past the end this runs at each tick. The moment last told is remembered, so the same
            // one is passed over and a later one is told anew.
            if (const DateTime moment = end(); std::exchange(_toldEnd, moment) != moment) OnEventEnded();
        });
    }
}

void EventIconView::OnClick() {
    if (!IsLocked()) return OpenWindow();
    OpenWindowCommand->Execute<AnnouncementEventWindowModel>({Kind(), Event().MinLevel(), false});
}

void EventIconView::Remove() { Panel().Remove(*this); }

} // namespace Tallow
