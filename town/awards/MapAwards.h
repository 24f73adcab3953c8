#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/economy/GameContentHelper.h"
#include "town/awards/IMapAward.h"
#include "ui/awards/AwardScreenViewFactory.h"

namespace Tallow {

/// The gift at the end of a day. Its callback runs once it is given, whatever could not be granted.
class NewDayMapAward : public IMapAwardWithData<NewDayAwardData>, public IDependent {
public:
    void SetData(NewDayAwardData data) override { _data = std::move(data); }
    void SetSource(std::string source) override { _source = std::move(source); }
    Task<> ShowAsync() override;
    void Give() override;

protected:
    void Grant();

    NewDayAwardData _data;
    Dependency<AwardScreenViewFactory> Screens{this};

private:
    std::string _source;
    Dependency<GameContentHelper> ContentHelper{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

/// The gift for a step of the cooking event.
class EventAward : public NewDayMapAward {
public:
    Task<> ShowAsync() override;
    void Give() override { Grant(); }
};

} // namespace Tallow
