#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/config/DialogueData.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/hud/OpenM3Button.h"
#include "town/map/camera/CameraMovementController.h"
#include "town/map/controllers/AutoShowingObjectsController.h"
#include "town/workers/WorkersController.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

class BaseWorker;

/// A level event about one worker. Where the town hasn't got him, it ends with a line in the log.
class BaseWorkerEventProcessor : public BaseLevelEventProcessor {
protected:
    /// The steps of the tutorial's analytics, by the workers' ids.
    using Steps = std::map<int, int>;

    /// His part of the event; he has a view.
    virtual Task<> Present(BaseWorker& worker, BaseWorkerView& view) = 0;
    Task<> ExecuteView() override;

    /// "Gardenbed/Support/true", the last for one who looks to the left.
    void ReadWorker(const DataFields& fields);
    /// Until it is unlocked, or the level events are over.
    void LockPlayButton();
    void UnlockPlayButton();
    void LogStep(const Steps& steps, const char* reason);
    Task<> LookAt(glm::vec2 place, CameraSpeed speed);
    /// The lines with which he arrives.
    std::vector<DialogueData> AppearLines() const;
    void CountActivation();

    Dependency<WorkersContainer> Workers{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<IOpenWindowCommand> Windows{this};
    WorkerInfo workerInfo;
    bool flippedX = false;

private:
    Dependency<CameraMovementController> TownCamera{this};
    Dependency<OpenM3Button> PlayButton{this};
    Dependency<AllAnalytics> Analytics{this};
    Subscription _end;
};

/// Introduces a support worker, who is free for this level. At a later visit it only points at the play
/// button.
class AddWorkerLevelEventProcessor : public BaseWorkerEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> Present(BaseWorker& worker, BaseWorkerView& view) override;
    Task<> Introduce(BaseWorker& worker, BaseWorkerView& view);

    Dependency<FreeSupportWorkersContainer> FreeWorkers{this};
    bool _isWorkerWindowShown = false;
};

/// Introduces a bonus generator whom the player hasn't met, and lasts until he has taken the first bonus.
class BaseAddBonusGeneratorEventProcessor : public BaseWorkerEventProcessor {
    void OnInit(const DataFields& fields) override { ReadWorker(fields); }
    Task<> Present(BaseWorker& worker, BaseWorkerView& view) override;
    Task<> AwaitFirstUse(class BonusGeneratorWorker& worker);
};

/// "500", a worker's id: a level later, he says that his free shift is over and offers another.
class PostUnlockedSupportWorkerLevelEventProcessor : public BaseWorkerEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> Present(BaseWorker& worker, BaseWorkerView& view) override;
};

/// The same for a generator, without a word.
class PostUnlockedBonusGeneratorLevelEventProcessor : public BaseWorkerEventProcessor {
    void OnInit(const DataFields& fields) override { workerInfo = WorkerInfo::FromId(fields.Int(0)); }
    Task<> Present(BaseWorker& worker, BaseWorkerView& view) override;
};

/// "Gardenbed/Support", with anything more for a new stage: announces the building of that worker.
class ShowBuildingWindowEventProcessor : public BaseWorkerEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> Present(BaseWorker& worker, BaseWorkerView& view) override;

    Dependency<AutoShowingObjectsContainer> AutoShowingObjects{this};
    bool _isUpdate = false;
};

} // namespace Tallow
