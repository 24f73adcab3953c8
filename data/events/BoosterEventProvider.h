#pragma once
#include "data/BoardTypes.h"
#include "data/events/BaseGroupEventsDataProvider.h"

namespace Tallow {

/// The competition for blasts: each special chip of the event's kind that goes off is a point. What it gives
/// of the configuration is none where that is missing.
class BoosterEventProvider : public BaseGroupEventsDataProvider {
public:
    BoosterEventProvider();

    const BoosterEvents* Config() const;
    const BoosterEventData* CurrentBoosterEventConfig() const;
    /// The chip that counts, and what it takes to join; both none unless the event is started.
    std::optional<SlotType> CurrentBoosterType() const { return _boosterType; }
    std::optional<BoosterTypeData> BoosterTypeDataConfig() const { return _boosterTypeData; }
    /// The chip of a name of the configuration; the bomb for an unknown one.
    static SlotType GetAvailableType(const std::string& name);

    void IncrementTempCount() { ++_tempCount; }

    EventsSchedule Events() const override { return ScheduleOf(Config()); }
    int GetActiveEventId() const override;
    /// Neither level nor time matter: the town adopts only an event that is open to the player.
    void Update() override;
    GroupEventData& EventUserData() const override { return UserDataContainer->boosterEventData; }

private:
    const GroupEventRules* Rules() const override { return Config(); }
    void Start(const std::string& booster);

    std::optional<SlotType> _boosterType;
    std::optional<BoosterTypeData> _boosterTypeData;
};

} // namespace Tallow
