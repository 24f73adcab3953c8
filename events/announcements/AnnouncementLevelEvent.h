#pragma once
#include "events/AnnouncementEventModelViewData.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Shows the announcement of a timed event. Its data are the kind and the level needed, as in "Booster/16".
/// The event's id and end may follow, "Booster/16/3/1798416000": it then counts as announced, or waits for a
/// visit that has room.
class AnnouncementLevelEvent : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override {
        _window = {fields.Enum<AnnouncedEventType>(0), fields.Int(1), true};
        if (fields.Has(3)) _id = fields.Int(2), _end = fields.Int(3);
    }
    Task<> ExecuteView() override {
        if (_end) {
            // It comes but once, so it needn't be the visit's only invitation.
            if (!Visit->TryInvite() && !Visit->HasRoom()) co_return;
            UserData->announcementEventData.AnnounceEvent(_window.AnnouncedEventType, _id, _end);
        }
        co_await OpenWindowCommand->ExecuteAndWaitClosed<AnnouncementEventWindowModel>(_window);
    }

    Dependency<VisitWindows> Visit{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Tallow::UserDataContainer> UserData{this};
    AnnouncementEventModelViewData _window;
    int _id = 0, _end = 0;
};

} // namespace Tallow
