/*
 * Registers the records of the player's progress, the information on the current level, and the
 * providers of timed events. Progress and level information come in pairs, with one member of each
 * pair for the event, and a wrapper is registered beside each pair.
 */
#include "app/dependencies/SceneDependencies.h"
#include "data/events/CookingEventProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/MapProgression.h"
#include "data/progress/StoryEnd.h"

namespace Tallow {

void BuildProgress(Container& container) {
    container.RegisterSingleton<Match3Progression>();
    container.RegisterSingleton<Match3EventProgression>();
    container.RegisterSingleton<Match3ProgressionWrapper>();

    container.RegisterSingleton<StoryEnd>();
    container.RegisterSingleton<MapProgression>();
    container.RegisterSingleton<EventProgression>();
    container.RegisterSingleton<MapProgressionWrapper>();
    // Hands out the MapProgressionWrapper singleton itself, so callers of the interface and
    // callers of the class share one object and its state.
    container.RegisterType<IMapProgression>(
        [&container] { return container.Resolve<MapProgressionWrapper>(); });

    container.RegisterSingleton<CurrentLevelInfoContainer>();
    container.RegisterSingleton<CurrentEventLevelInfoContainer>();
    container.RegisterSingleton<CurrentLevelInfoContainerWrapper>();

    container.RegisterSingleton<ServerConfigProvider>();
    container.RegisterSingleton<BoosterEventProvider>();
    container.RegisterSingleton<WinnersEventProvider>();
    container.RegisterSingleton<CookingEventProvider>();
}

} // namespace Tallow
