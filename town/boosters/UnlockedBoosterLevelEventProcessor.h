#pragma once

#include "analytics/events/AllAnalytics.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Gives one package of a new booster as soon as the queue is built, and shows it when its turn comes.
class UnlockedBoosterLevelEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields&) override;
    Task<> ExecuteView() override;
    void LogStep(const char* reason);

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AllAnalytics> Analytics{this};
    PackageType _packageType{};
};

} // namespace Tallow
