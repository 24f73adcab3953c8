/*
 * Registers the counting of achievements and, apart from it, their display and awards in the town.
 * The counting part resolves nothing while it runs; the town part needs the level event factory at
 * once, to add its processor.
 */
#include "app/dependencies/AchievementDependencies.h"

#include "town/achievements/AchievementDoneLevelEventProcessor.h"
#include "town/achievements/progress/BuildAchievementsController.h"
#include "town/events/LevelEventProcessorFactory.h"

namespace Tallow {

void BuildAchievementProgress(Container& container) {
    container.RegisterSingleton<AchievementsDataContainer>();
    container.RegisterSingleton<AchievementsProgressContainer>();
    container.RegisterSingleton<UnwatchedAchievementsContainer>();
    container.RegisterSingleton<AchievementsProgressIncrementer>();
    container.RegisterSingleton<BuildAchievementsController>();
    // Asks for the controller registered above, so the log interface and the class lead to the
    // same singleton. The lambda keeps a reference to the container, which must outlive it.
    container.RegisterType<IAchievementsLog>(
        [&container] { return container.Resolve<BuildAchievementsController>(); });
}

void BuildTownAchievements(Container& container) {
    container.RegisterSingleton<DecorationAwardProvider>();
    container.RegisterSingleton<AchievementsAwardController>();
    container.RegisterSingleton<AchievementViewsController>();
    container.Resolve<LevelEventProcessorFactory>()->Register<AchievementDoneLevelEventProcessor>(
        LevelEventType::AchievementDone);
}

} // namespace Tallow
