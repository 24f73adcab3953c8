#pragma once
#include "events/AnnouncementEventModelViewData.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Shows the announcement of a timed event. Its data are the kind and the level needed: "Booster/16".
class AnnouncementLevelEvent : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override {
        _window = {fields.Enum<AnnouncedEventType>(0), fields.Int(1), true};
    }
    Task<> ExecuteView() override {
        // It comes but once, so it needn't be the visit's only invitation. Its locked icon tells the same.
        if (!Visit->TryInvite() && !Visit->HasRoom()) co_return;
        co_await OpenWindowCommand->ExecuteAndWaitClosed<AnnouncementEventWindowModel>(_window);
    }

    Dependency<VisitWindows> Visit{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    AnnouncementEventModelViewData _window;
};

} // namespace Tallow
