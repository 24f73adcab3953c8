#pragma once
#include "events/AnnouncementEventModelViewData.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Shows the announcement of a timed event. Its data are the kind and the level needed: "Booster/16".
class AnnouncementLevelEvent : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override {
        _window = {fields.Enum<AnnouncedEventType>(0), fields.Int(1), true};
    }
    Task<> ExecuteView() override {
        return OpenWindowCommand->ExecuteAndWaitClosed<AnnouncementEventWindowModel>(_window);
    }

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    AnnouncementEventModelViewData _window;
};

} // namespace Tallow
