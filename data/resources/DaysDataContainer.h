#pragma once
#include "data/config/packs/DaysData.h"
#include "data/economy/PackageContent.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// One item of an award as the award screens show it.
struct AwardItemData {
    ContentType AwardType = ContentType::Gold;
    int Id = 0, Count = 0, Duration = 0;
    bool IsInfinity = false; // shown with its duration instead of a count
};

/// What a new day brings. The callback runs once the player has taken it.
struct NewDayAwardData {
    std::vector<AwardItemData> Awards;
    std::function<void()> Callback;
};

/// The town's days, numbered from 0: a day lasts until the level at which the next one begins.
class DaysDataContainer : public NSSingleton<DaysDataContainer> {
public:
    /// Takes the days from the registry.
    void Init();

    const std::vector<DayData>& DaysData() const { return _days; }
    int GetLevelsForDay(int day) const { return DayAt(day).Level; }
    int GetLevelsDuringDay(int day) const;
    /// The day that begins at exactly this level, counted from 1; else 1.
    int GetDayFromLevel(int level) const;
    const std::vector<AwardData>& GetAward(int day) const { return DayAt(day).Award; }
    /// Throws for a level that begins no day.
    NewDayAwardData GetNewDayAward(int level) const;
    /// The folder in which a level lies: "00007_00013"; "uncategorized" after the last day.
    std::string GetRange(int level) const;

private:
    const DayData& DayAt(int day) const;
    std::vector<DayData> _days;
};

} // namespace Tallow
