#pragma once
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/state/UserDataContainer.h"
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// The building that the story is about, and whether that changed at this visit.
class EpisodeStateContainer : public IDependent {
public:
    BuildingType Type() const { return UserData->episodeData.Type(); }
    BuildingType PrevType() const { return UserData->episodeData.Prevtype(); }
    int ChangesCount() const { return UserData->episodeData.ChangesCount(); }
    bool Changed() const { return _changed; }

    void OnChanged(BuildingType type);

private:
    Dependency<UserDataContainer> UserData{this};
    bool _changed = false;
};

/// Tells the episode's state of each new level's building.
class EpisodeChangesController : public BaseController {
    void OnInitialize() override;
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override { _info.End(); }

    Dependency<EpisodeStateContainer> Episode{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Subscription _info;
};

} // namespace Tallow
