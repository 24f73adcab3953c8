#pragma once
#include "data/config/packs/ObjectsData.h"
#include "data/story/DataFields.h"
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
    void Build(int level, const DataFields& fields, SavedLevelData& intoData);
    bool BeginBuilding(int level, const DataFields& fields, SavedLevelData& intoData);
    void ShowLocker(int level, const DataFields& fields, SavedLevelData& intoData);
    void UnlockArea(int level, const DataFields& fields, SavedLevelData& intoData);
    /// The work ends at this level.
    static void End(std::shared_ptr<BuildingProgressSave>& work, int level, SavedLevelData& intoData);

    OrderedMap<BuildingType, int> _buildingLevels;
    std::shared_ptr<BuildingProgressSave> _building, _area; // under construction
    std::shared_ptr<LockerData> _locker;                    // the last one
};

} // namespace Tallow
