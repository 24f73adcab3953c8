/*
 * Passes the building on to the episode data whenever the level info is updated.
 */
#include "town/map/controllers/EpisodeChangesController.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

void EpisodeStateContainer::OnChanged(BuildingType type) {
    // Compared before the saved type is overwritten. The first building, after None, is no change.
    if (Type() != BuildingType::None && Type() != type) _changed = true;
    UserData->episodeData.OnChanged(type);
}

void EpisodeChangesController::OnInitialize() {
    DIContainerShell::BuildUp(*this);
    _info =
        LevelInfo->InfoUpdated().Subscribe([this] { Episode->OnChanged(LevelInfo->Info().BuildingType); });
}

} // namespace Tallow
