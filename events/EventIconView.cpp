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
        const std::chrono::seconds end(
            UserDataContainer->announcementEventData.GetAnnouncedEventTime(Kind()));
        _countdown = CountDown(*TimerManager, **timerLabel, DateTime(end), TimeLeft::Padded,
                               Bind(this, &EventIconView::Remove));
    } else {
        _countdown = CountDown(*TimerManager, **timerLabel, End(), TimeLeft::Short, [this] {
            _countdown.End();
            OnEventEnded();
        });
    }
}

void EventIconView::OnClick() {
    if (!IsLocked()) return OpenWindow();
    OpenWindowCommand->Execute<AnnouncementEventWindowModel>({Kind(), Event().MinLevel(), false});
}

void EventIconView::Remove() { Panel().Remove(*this); }

} // namespace Tallow
