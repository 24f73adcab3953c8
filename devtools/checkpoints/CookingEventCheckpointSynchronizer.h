#pragma once
#include "devtools/checkpoints/BaseCheckpointSynchronizer.h"
#include "ui/loading/ISceneIniters.h"

namespace Tallow {

/// The kitchen's. Its levels are the steps of the current event, and each way lays the table anew.
class CookingEventCheckpointSynchronizer : public BaseCheckpointSynchronizer {
public:
    void OnInjected() override;
    /// To the first step, without checkpoints.
    void Reset() override;

    /// The configured event after or before this one, which then runs whatever its dates and its past.
    void NextEvent() { ChooseEvent(CookingEvent->GetNextEventId()); }
    void PrevEvent() { ChooseEvent(CookingEvent->GetPrevEventId()); }
    /// Back to the one that the game would choose.
    void SetCurrentEvent();

private:
    const char* SaveKey() const override { return SaveKeys::CookingEventCheckpointsKey; }
    int ListedLevel() const override { return MapProgression->GetCurrentLevel() + 1; }
    bool CheckIfLevelRelevant(int level) const override;
    void StartFromCheckpoint() override { ReloadKitchen(); }
    void StartFromLevel() override { ReloadKitchen(); }

    void ChooseEvent(int fakeEventId);
    void ReloadKitchen();

    Dependency<ISceneIniters> Initers{this};
};

} // namespace Tallow
