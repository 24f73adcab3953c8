#pragma once
#include "data/resources/DaysDataContainer.h"
#include "data/resources/IMapProgression.h"
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// The day of the town at the map's level, and how much of it has passed.
class NewDayTracker : public IDependent {
public:
    Dependency<IMapProgression> MapProgression{this};
    Dependency<Tallow::DaysDataContainer> DaysDataContainer{this};

    /// Each time a map has loaded.
    void Init();
    void UpdateDay();

    int Day() const { return _day; }
    /// From 0 to 1; 0 after the last day.
    float DayProgress() const { return _dayProgress; }
    bool NewDayOnThisLevel() const { return _newDayOnThisLevel; }

    /// The player has yet to see the day that begins at this level, and to take its gift. A visit that ends
    /// before that leaves both to the next.
    bool IsDayOwed() const;
    /// In the frame in which he gets it: so both are saved together.
    void OnGiftTaken();

private:
    bool IsPastAllDays() const { return size_t(_day) >= DaysDataContainer->DaysData().size(); }

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    int _day = 0;
    float _dayProgress = 0;
    bool _newDayOnThisLevel = false;
};

} // namespace Tallow
