#pragma once
#include "town/achievements/list/AchievementViewsController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"

namespace Tallow {

/// Announces a new stage and leads to its row in the home window. It ends once no claim runs and the window
/// is closed. A stage that finds no room is announced at a later visit, unless it is claimed before.
class AchievementDoneLevelEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<VisitWindows> Visit{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AchievementViewsController> List{this};
};

} // namespace Tallow
