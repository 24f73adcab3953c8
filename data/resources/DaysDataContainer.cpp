/*
 * Answers questions about days, levels and awards from a copy of the table that Init takes. An
 * entry's Level is the running total at the end of that day, so the sums and ranges rely on rising
 * values.
 */
#include "data/resources/DaysDataContainer.h"

#include "data/config/DataHolder.h"

namespace Tallow {

void DaysDataContainer::Init() { _days = DataHolder::Instance().TryGetData<Tallow::DaysData>()->data; }

const DayData& DaysDataContainer::DayAt(int day) const {
    if (day < 0 || size_t(day) >= _days.size()) throw NotFoundError(Format("There is no day {0}", day));
    return _days[size_t(day)];
}

int DaysDataContainer::GetLevelsDuringDay(int day) const {
    // With totals 6 and 13, day 1 has 13 - 6 = 7 levels; day 0 has its whole total.
    return GetLevelsForDay(day) - (day > 0 ? GetLevelsForDay(day - 1) : 0);
}

int DaysDataContainer::GetDayFromLevel(int level) const {
    for (size_t day = 0; day < _days.size(); ++day)
        if (_days[day].Level == level) return int(day) + 1;
    return 1;
}

NewDayAwardData DaysDataContainer::GetNewDayAward(int level) const {
    NewDayAwardData award;
    for (const DayData& day : _days) {
        if (day.Level != level) continue;
        award.Awards.clear();
        for (const AwardData& item : day.Award)
            award.Awards.push_back({item.Type, item.Id, item.Count, item.Duration, item.Duration > 0});
    }
    // A day that matches but lists no award ends here as well.
    if (award.Awards.empty()) throw NotFoundError(Format("not found new day award from level : {0}", level));
    return award;
}

std::string DaysDataContainer::GetRange(int level) const {
    int first = 0;
    for (const DayData& day : _days) {
        if (first <= level && level <= day.Level) return Format("{0:00000}_{1:00000}", first, day.Level);
        // After a day that ends at 6 the next folder starts at 7.
        first = day.Level + 1;
    }
    return "uncategorized";
}

} // namespace Tallow
