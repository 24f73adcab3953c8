#pragma once

#include "data/progress/Match3Progression.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "data/town/AmuletsContainer.h"
#include "data/town/BuildingsContainer.h"
#include "data/town/UnlockedHelpers.h"
#include "data/town/WorkersContainer.h"
#include "town/map/controllers/EpisodeChangesController.h"
#include "town/windows/start/StartLevelWindowSupportView.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Whether the slots have yet to turn over to a new building's helpers. They do so once in a visit.
class AdvantagesSwitchState : public IDependent {
public:
    bool IsDue() const { return !_done && Episode->Changed() && Episode->PrevType() != BuildingType::None; }
    /// At one level Hazel explains it.
    bool TutorialPossible() const { return IsDue() && Progression->GetLastLevel() == TutorialLevel; }
    void OnDone() { _done = true; }

private:
    static constexpr int TutorialLevel = 36;

    Dependency<EpisodeStateContainer> Episode{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    bool _done = false;
};

/// Works out what the two slots of the town's start window show for a building.
class StartLevelSlots : public IDependent {
public:
    SupportViewData GetBuildingSupportData(BuildingType building) const;
    SupportViewData GetAdvantageSupportData(BuildingType building) const;

private:
    /// How a kind of helper is called in paths and sprites, and in the keys of texts.
    struct Kind {
        const char *Name, *Key;
    };
    /// `opensAt` is 0 where the story doesn't bring him.
    SupportViewData GetSupportViewData(Kind kind, BuildingType building, SupportState state, int opensAt,
                                       bool isNew) const;

    Dependency<WorkersContainer> Workers{this};
    Dependency<AmuletsContainer> Amulets{this};
    Dependency<UnlockedWorkersContainer> UnlockedWorkers{this};
    Dependency<UnlockedAmuletsContainer> UnlockedAmulets{this};
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<BuildingSavesDataGetter> Saves{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<EpisodeStateContainer> Episode{this};
    Dependency<AdvantagesSwitchState> SwitchState{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

} // namespace Tallow
