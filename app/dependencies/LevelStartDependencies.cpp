/*
 * Registers with the container what stands around the start of a level, in three groups for
 * different scopes. BuildHelpers and BuildLevelStart only add registrations and look nothing up.
 * BuildTownLevelStart also resolves LevelEventProcessorFactory while it runs, so it depends on an
 * earlier step having registered that factory; in the town, MapDependenciesBuilder runs BuildStory
 * first.
 */
#include "app/dependencies/LevelStartDependencies.h"

#include "data/progress/Match3LevelSelecter.h"
#include "data/town/AmuletsContainer.h"
#include "data/town/UnlockedHelpers.h"
#include "data/town/WorkersContainer.h"
#include "framework/container/Container.h"
#include "match3/session/offers/SituationalOfferService.h"
#include "match3/session/start/LevelReward.h"
#include "match3/session/start/NewBuildingProgressView.h"
#include "town/boosters/UnlockedBoosterLevelEventProcessor.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/windows/start/LevelContextView.h"
#include "town/windows/start/LevelRewardContainers.h"
#include "town/windows/start/StartLevelSlots.h"
#include "town/windows/start/StoredGoalsViewDataProviders.h"

namespace Tallow {

void BuildHelpers(Container& container) {
    container.RegisterSingleton<WorkersContainer>();
    container.RegisterSingleton<WorkerTimersContainer>();
    container.RegisterSingleton<FreeAmuletsContentContainer>();
    container.RegisterSingleton<FreeSupportWorkersContainer>();
    container.RegisterSingleton<UnlockedWorkersContainer>();
    container.RegisterSingleton<UnlockedAmuletsContainer>();
    container.RegisterType<LevelRewardGetter>();
    container.RegisterType<LevelRewardContainerBuilder>();
    container.RegisterSingleton<Match3LevelSelecter>();
    // Both goal providers are registered under their own class and not under
    // IGoalsViewDataProvider, so a caller has to name the one it wants. In a level the interface
    // itself is registered, with Match3GoalsViewDataProvider behind it.
    container.RegisterType<MapGoalsViewDataProvider>();
    container.RegisterType<CookingEventGoalsViewDataProvider>();
}

void BuildLevelStart(Container& container) {
    container.RegisterSingleton<AmuletsContainer>();
    container.RegisterSingleton<AmuletTextsContainer>();
    container.RegisterSingleton<OpenStartGameWindowCommand>();
    container.RegisterSingleton<SituationalOfferService>();
    container.RegisterType<BoosterOfferHandler>();
    container.RegisterType<BonusOfferHandler>();
    container.RegisterType<AdvantageOfferHandler>();
}

void BuildTownLevelStart(Container& container) {
    container.RegisterSingleton<AdvantagesSwitchState>();
    container.RegisterSingleton<StartLevelSlots>();
    container.RegisterSceneObject<LevelContextView>("ScreenSpaceUI/LevelContextView");
    container.RegisterSceneObject<NewBuildingProgressView>("ScreenSpaceUI/NewBuildingProgressView");
    // Acts on the factory at once instead of leaving a registration for later. Called ahead of
    // BuildStory, it would ask for a factory that is not yet registered.
    container.Resolve<LevelEventProcessorFactory>()->Register<UnlockedBoosterLevelEventProcessor>(
        LevelEventType::UnlockedBooster);
}

} // namespace Tallow
