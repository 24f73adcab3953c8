#pragma once
#include "data/events/CookingEventProvider.h"
#include "events/EventIconView.h"
#include "events/kitchen/CookingEventEnd.h"

namespace Tallow {

/// The way from the town to the kitchen. When the time is over it leaves, and the event has its last window.
class CookingEventIconView : public EventIconView {
    AnnouncedEventType Kind() const override { return AnnouncedEventType::Cooking; }
    const IEventsProvider& Event() const override { return *CookingEvent; }
    void OpenWindow() override { OpenWindowCommand->Execute<CookingEventIntroWindowModel>(); }
    void OnEventEnded() override;

    Dependency<CookingEventProvider> CookingEvent{this};
};

} // namespace Tallow
