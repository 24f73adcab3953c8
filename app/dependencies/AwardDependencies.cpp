/*
 * Registers the two award factories as singletons, and the content helper and the rating data as
 * plain types, without resolving anything.
 */
#include "app/dependencies/AwardDependencies.h"

#include "data/economy/GameContentHelper.h"
#include "data/resources/RateUsDataProvider.h"
#include "town/awards/IMapAward.h"
#include "ui/awards/AwardScreenViewFactory.h"

namespace Tallow {

void BuildAwards(Container& container) {
    container.RegisterSingleton<AwardScreenViewFactory>();
    container.RegisterSingleton<MapAwardsFactory>();
    container.RegisterType<GameContentHelper>();
    container.RegisterType<RateUsDataProvider>();
}

} // namespace Tallow
