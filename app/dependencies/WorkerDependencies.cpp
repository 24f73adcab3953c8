/*
 * Fills the container in two stages: the hiring singletons come first, then the town's bonus
 * singletons and the processors that answer level events. The second stage resolves the event
 * factory from the container, so the factory must be registered before that stage runs. Processors
 * are tied here to event types, and the two sides need not match one to one.
 */
#include "app/dependencies/WorkerDependencies.h"

#include "framework/container/Container.h"
#include "town/amulets/AmuletsOnTheMap.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/events/shows/AnnouncingProcessors.h"
#include "town/workers/bonuses/BonusesGenerator.h"
#include "town/workers/bonuses/GeneratedBonusesPickUper.h"
#include "town/workers/events/WorkerProcessors.h"

namespace Tallow {

void BuildHiring(Container& container) {
    container.RegisterSingleton<WorkerTimersController>();
    container.RegisterSingleton<WorkersController>();
    container.RegisterSingleton<AmuletsController>();
}

void BuildTownHelpers(Container& container) {
    container.RegisterSingleton<BonusesGenerator>();
    container.RegisterSingleton<GeneratedBonusesPickUper>();

    using enum LevelEventType;
    const auto events = container.Resolve<LevelEventProcessorFactory>();
    events->Register<AddWorkerLevelEventProcessor>(AddWorker);
    // AddWorker is registered a second time, with a condition that is false for an event whose
    // WorkerType is Default and true for any other value.
    events->Register<BaseAddBonusGeneratorEventProcessor>(AddWorker, [](const LevelEventData& event) {
        return event.WorkerType != WorkerTypeLevelEvent::Default;
    });
    events->Register<OpenAmuletLevelEventProcessor>(OpenAmulet);
    events->Register<PostUnlockedSupportWorkerLevelEventProcessor>(PostUnlockedSupportWorker);
    events->Register<PostUnlockedBonusGeneratorLevelEventProcessor>(PostUnlockedBonusGenerator);
    events->Register<PostUnlockedAmuletLevelEventProcessor>(PostUnlockedAmulet);
    events->Register<ShowBuildingWindowEventProcessor>(ShowBuildX2);
    events->Register<ArrowPlayBtnEventProcessor>(PlayBtnArrow);
    // NewBuilding and UpgradeBuilding share one processor type, so a change to it affects both
    // events.
    events->Register<NewBuildingWindowEventProcessor>(NewBuilding);
    events->Register<NewBuildingWindowEventProcessor>(UpgradeBuilding);
}

} // namespace Tallow
