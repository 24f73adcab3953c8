#pragma once
#include "app/map/MapFlow.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/MapProgression.h"
#include "data/story/BaseSaveRestoreCommand.h"
#include "toolkit/audio/music/MusicTracksContainer.h"

namespace Tallow {

/// The kitchen's flow: from here on the kitchen's line of levels is the one that is played. It has no level
/// events.
class CookingEventFlow : public IMapFlow, public IDependent {
public:
    void Init(BaseController& root) override;
    Task<> StartAwaitable() override;
    void Dispose() override {}

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<Match3ProgressionWrapper> Match3Progression{this};
    Dependency<MapProgressionWrapper> MapProgression{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<ISaveRestoreCommand> SaveRestoreCommand{this};
    Dependency<MusicTracksContainer> MusicTracks{this};
};

} // namespace Tallow
