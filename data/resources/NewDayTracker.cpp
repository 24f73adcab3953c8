/*
 * Derives the day from the map's level and keeps in the save only which day is still owed. Init
 * sets that debt, IsDayOwed compares it with the present day, and OnGiftTaken clears it.
 */
#include "data/resources/NewDayTracker.h"

namespace Tallow {

// Counts the days that have begun, which needs them sorted by level. With days at 5, 12 and 20,
// level 12 gives day 2, new on this level. Progress stays 0 until Init works it out.
void NewDayTracker::UpdateDay() {
    const auto& days = DaysDataContainer->DaysData();
    int level = MapProgression->GetCurrentLevel();
    auto next = std::find_if(days.begin(), days.end(), [&](const DayData& day) { return level < day.Level; });
    _day = int(next - days.begin());
    _newDayOnThisLevel = !IsPastAllDays() && _day > 0 && days[size_t(_day) - 1].Level == level;
    _dayProgress = 0;
}

void NewDayTracker::Init() {
    UpdateDay();
    if (_newDayOnThisLevel && MapProgression->IsNewLevelOpened())
        UserDataContainer->playerData.SetProperty(GamePropertyNames::OwedDay, _day);
    if (IsPastAllDays()) return;
    int firstLevel = _day > 0 ? DaysDataContainer->GetLevelsForDay(_day - 1) : 0;
    _dayProgress = float(MapProgression->GetCurrentLevel() - firstLevel) /
                   float(DaysDataContainer->GetLevelsDuringDay(_day));
}

bool NewDayTracker::IsDayOwed() const {
    // A debt left from an earlier day doesn't match, nor does 0, since a new day is at least 1.
    return _newDayOnThisLevel &&
           UserDataContainer->playerData.GetProperty(GamePropertyNames::OwedDay) == _day;
}

void NewDayTracker::OnGiftTaken() {
    UserDataContainer->playerData.SetProperty(GamePropertyNames::OwedDay, 0);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
