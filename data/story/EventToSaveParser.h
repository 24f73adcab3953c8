#pragma once
#include "data/story/SavedLevelData.h"

namespace Tallow {

/// Notes what the level events do to the town. It is given the events of all levels in their order, for some
/// of them complete what earlier ones began.
class EventToSaveParser {
public:
    explicit EventToSaveParser(const ObjectsData& objects);

    /// True when the event changes the town.
    bool Parse(int level, const LevelEventData& event, SavedLevelData& intoData);

private:
    bool Build(int level, const std::string& data, SavedLevelData& intoData);
    bool BeginBuilding(int level, const std::string& data, SavedLevelData& intoData);
    bool ShowLocker(int level, const std::string& data, SavedLevelData& intoData);
    bool UnlockArea(int level, const std::string& data, SavedLevelData& intoData);
    /// The work ends at this level.
    static void End(std::shared_ptr<BuildingProgressSave>& work, int level, SavedLevelData& intoData);

    OrderedMap<BuildingType, int> _buildingLevels;
    std::shared_ptr<BuildingProgressSave> _building, _area; // under construction
    std::shared_ptr<LockerData> _locker;                    // the last one
};

} // namespace Tallow
