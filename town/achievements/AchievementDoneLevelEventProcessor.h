#pragma once
#include "town/achievements/list/AchievementViewsController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"

namespace Tallow {

/// Announces a new stage and leads to its row in the home window. It ends once no claim runs and the window
/// is closed; at once if the player has seen the stage there meanwhile.
class AchievementDoneLevelEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<VisitWindows> Visit{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<UnwatchedAchievementsContainer> Unwatched{this};
    Dependency<AchievementViewsController> List{this};
};

} // namespace Tallow
