/*
 * Takes as the home's level the number of entries, in a rising list of days, that the current day
 * has reached. OnMapLoaded stores it and the progress methods work from the stored level, so it
 * has to run before them.
 */
#include "data/resources/HomeLevelsProfile.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/HomeData.h"

namespace Tallow {

void HomeLevelsProfile::OnInjected() { _days = DataHolder::Instance().TryGetData<HomeData>()->data; }

void HomeLevelsProfile::OnMapLoaded() {
    bool upgradeOnThisLevel = false;
    _homeLevel = GetHomeLevel(upgradeOnThisLevel);
    _canUpgradeHome = upgradeOnThisLevel && NewDayTracker->NewDayOnThisLevel();
}

int HomeLevelsProfile::GetHomeLevel(bool& upgradeOnThisLevel) const {
    int day = NewDayTracker->Day();
    auto next = std::find_if(_days.begin(), _days.end(), [&](int end) { return day < end; });
    // With entries 3 and 7, day 3 gives level 1 and an upgrade; day 4 gives level 1 without one.
    upgradeOnThisLevel = next != _days.begin() && next != _days.end() && *std::prev(next) == day;
    return int(next - _days.begin());
}

int HomeLevelsProfile::GetDaysForLevelUp() const {
    const bool grows =
        size_t(_homeLevel) < _days.size() &&
        size_t(_days[size_t(_homeLevel)]) <= NewDayTracker->DaysDataContainer->DaysData().size();
    return grows ? _days[size_t(_homeLevel)] - FirstDay() : 0;
}

float HomeLevelsProfile::HomeLevelUpProgress() const {
    int days = GetDaysForLevelUp();
    // With entries 3 and 7, day 5 half done gives (0.5 + 2) / 4 = 0.625.
    return days == 0
               ? 1
               : (NewDayTracker->DayProgress() + float(NewDayTracker->Day() - FirstDay())) / float(days);
}

} // namespace Tallow
