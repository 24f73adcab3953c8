#pragma once
#include "devtools/checkpoints/BaseCheckpointSynchronizer.h"
#include "server/auth/StartupAuthorizationService.h"

namespace Tallow {

/// The town's. Each way starts the game anew at the welcome screen.
class MapCheckpointSynchronizer : public BaseCheckpointSynchronizer {
public:
    /// To the first level, without checkpoints.
    void Reset() override;
    void ResetCookingEvent();

private:
    const char* SaveKey() const override { return SaveKeys::MapCheckpointsKey; }
    int ListedLevel() const override { return CurrentLevelInfo->Info().Level; }
    bool CheckIfLevelRelevant(int level) const override;
    void StartFromCheckpoint() override;
    void StartFromLevel() override;

    Dependency<StartupAuthorizationService> Authorization{this};
};

} // namespace Tallow
