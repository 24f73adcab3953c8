#pragma once
#include "data/events/BaseGroupEventsDataProvider.h"

namespace Tallow {

/// The competition for medals: the fewer tries a win took, the more of them. What it gives of the
/// configuration is none where that is missing.
class WinnersEventProvider : public BaseGroupEventsDataProvider {
public:
    WinnersEventProvider();

    const WinnerEventData* Config() const;
    const WinnerEventData::WinnerEvent* CurrentWinnerEventConfig() const;
    /// Whether the current event's time is now.
    bool IsTimeActual() const;

    /// `levelAttempt`: the tries that were lost before the win.
    int GetMedalValue(int levelAttempt) const;
    /// The other way round; 0 for a count that no try gives.
    int GetMedalIndexByCount(int count) const;
    /// A level is won.
    void UpdateTempCount(int levelAttempt);

    EventsSchedule Events() const override { return ScheduleOf(Config()); }
    void Update() override;
    GroupEventData& EventUserData() const override { return UserDataContainer->winnersGoldEventData; }

private:
    const GroupEventRules* Rules() const override { return Config(); }
};

} // namespace Tallow
