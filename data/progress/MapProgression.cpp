/*
 * Takes the level from the progression when a map loads, and calls it new if it differs from the
 * saved one.
 */
#include "data/progress/MapProgression.h"

namespace Tallow {

void MapProgressionStrategy::OnMapLoaded() {
    PlayerData& player = UserDataContainer->playerData;
    _currentLevel = Match3Progression->GetLastLevel();
    _newLevelOpened = player.GetProperty(_openedLevelKey) != _currentLevel;
    if (_newLevelOpened) player.SetProperty(_openedLevelKey, _currentLevel);
}

} // namespace Tallow
