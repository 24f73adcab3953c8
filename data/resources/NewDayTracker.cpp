#include "data/resources/NewDayTracker.h"

#include "data/story/LevelEventData.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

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
    if (IsPastAllDays()) return;
    int firstLevel = _day > 0 ? DaysDataContainer->GetLevelsForDay(_day - 1) : 0;
    _dayProgress = float(MapProgression->GetCurrentLevel() - firstLevel) /
                   float(DaysDataContainer->GetLevelsDuringDay(_day));
}

void NewDayController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void NewDayController::OnStart() {
    if (!NewDayTracker->NewDayOnThisLevel() || !MapProgression->IsNewLevelOpened()) return;
    LevelEventData newDay;
    newDay.Type = LevelEventType::NewDay;
    newDay.Data = std::to_string(NewDayTracker->Day());
    newDay.SortingLayer = SortableQueueLayers::NewDay;
    EventsBus::Publish(InsertIntoQueueEvent{0, newDay});
}

} // namespace Tallow
