#pragma once
#include "data/progress/Match3Progression.h"
#include "data/story/ISaveRestorer.h"
#include "data/town/UnlockedHelpers.h"
#include "framework/controllers/BaseController.h"
#include "town/map/buildings/SelectActions.h"
#include "town/map/buildings/StageParts.h"
#include "town/workers/WorkersController.h"

namespace Tallow {

/// Where the town's flow, its records and its buildings meet the workers.

class WorkersSaveRestorer : public BaseViewableSaveRestorer {
    void RestoreData(const SavedLevelData& data, int level) override;

    Dependency<WorkersController> Workers{this};
};

/// At a new level, brings up again the worker of the level before, or else its amulet: the free time is over.
class UnlockedHelpersController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<UnlockedWorkersContainer> UnlockedWorkers{this};
    Dependency<UnlockedAmuletsContainer> UnlockedAmulets{this};
};

/// Keeps those who walk off their ways while something is built.
class WalkingWorkersController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _builds.End(), _updates.End(); }
    void OnDispose() override {}

    std::vector<class WalkingSupportWorker*> Walkers() const;

    Dependency<WorkersContainer> Workers{this};
    Subscription _builds, _updates;
};

/// Opens the window of a support building's worker, once he has come.
class TryOpenSupportWorkerWindow : public ISelectAction {
public:
    bool Run(const BuildingData& building, glm::vec2 mousePosition) override;

private:
    Dependency<WorkersController> Workers{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<BuildingSoundPlayer> Sounds{this};
};

/// Marks the place of a building's bonus generator in one of its stages.
class BonusGeneratorObjectMover : public BaseObjectMover {
public:
    void Move() override;

private:
    Field<BuildingType> _forBuilding{this, "ForBuilding"};
};

} // namespace Tallow
