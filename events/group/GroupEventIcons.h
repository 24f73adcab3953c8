#pragma once
#include "events/EventIconView.h"
#include "platform/interface/Image.h"
#include "server/events/GroupEventsServerProviders.h"
#include "ui/controls/ProgressBar.h"

namespace Tallow {

/// The chip that counts. Until the player is in a group, a bar tells how far he has to go; then the time
/// left.
class BoosterEventIconView : public EventIconView {
public:
    void Init(IconTypes type, const OfferViewData* data) override;
    void UpdateCount() override;

private:
    AnnouncedEventType Kind() const override { return AnnouncedEventType::Booster; }
    const IEventsProvider& Event() const override { return *Provider; }
    void OpenWindow() override;
    void OnEventEnded() override;
    int Score() const { return Server->GetMyScore() + Provider->CurrentCount(); }

    Field<Handle<Image>> image{this, "Image"};
    Field<Handle<Text>> countText{this, "Count"};
    Field<Handle<ProgressBar>> progressBar{this, "ProgressBar"}; // covers the timer
    Dependency<BoosterEventProvider> Provider{this};
    Dependency<BoosterEventServerDataProvider> Server{this};
    int _oldCount = 0;
};

class WinnersEventIconView : public EventIconView {
    AnnouncedEventType Kind() const override { return AnnouncedEventType::Winner; }
    const IEventsProvider& Event() const override { return *Provider; }
    void OpenWindow() override;
    void OnEventEnded() override;

    Dependency<WinnersEventProvider> Provider{this};
    Dependency<WinnersEventServerDataProvider> Server{this};
};

} // namespace Tallow
