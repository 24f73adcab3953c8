/*
 * Names the restorers that each kind of restoring uses: nine for the town, one for the event.
 */
#include "town/map/restore/SaveToGameStateCommand.h"

#include "town/achievements/awards/AchievementAwardsRestorer.h"
#include "town/amulets/AmuletsOnTheMap.h"
#include "town/map/restore/TownRestorers.h"
#include "town/workers/WorkersOnTheMap.h"

namespace Tallow {
namespace {

template <class... Restorer>
auto RestorersOf() {
    // A unique_ptr can't be copied out of an initializer list, so they are pushed one by one. The
    // comma fold goes from left to right, which keeps the order of the type list.
    std::vector<std::unique_ptr<BaseSaveRestorer>> restorers;
    (restorers.push_back(std::make_unique<Restorer>()), ...);
    return restorers;
}

} // namespace

auto SaveToGameStateCommand::MakeRestorers() const -> Restorers {
    // HomeRestorer comes after BuildingsSaveRestorer, as both write the home's level.
    return RestorersOf<LevelProgressSaveRestorer, BuildingsSaveRestorer, HomeRestorer,
                       BuildingInProgressSaveRestorer, ShowLockersRestorer, DecorationsSaveRestorer,
                       AmuletsSaveRestorer, WorkersSaveRestorer, AchievementAwardsRestorer>();
}

auto SaveToEventGameSateCommand::MakeRestorers() const -> Restorers {
    return RestorersOf<LevelProgressSaveRestorer>();
}

} // namespace Tallow
