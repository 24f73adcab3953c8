#include "app/dependencies/LevelStartDependencies.h"

#include "data/town/AmuletsContainer.h"
#include "data/town/UnlockedHelpers.h"
#include "data/town/WorkersContainer.h"
#include "framework/container/Container.h"
#include "match3/session/offers/SituationalOfferService.h"
#include "match3/session/start/LevelReward.h"

namespace Tallow {

void BuildHelpers(Container& container) {
    container.RegisterSingleton<WorkersContainer>();
    container.RegisterSingleton<WorkerTimersContainer>();
    container.RegisterSingleton<FreeAmuletsContentContainer>();
    container.RegisterSingleton<FreeSupportWorkersContainer>();
    container.RegisterSingleton<UnlockedWorkersContainer>();
    container.RegisterSingleton<UnlockedAmuletsContainer>();
    container.RegisterType<LevelRewardGetter>();
}

void BuildLevelStart(Container& container) {
    container.RegisterSingleton<AmuletsContainer>();
    container.RegisterSingleton<AmuletTextsContainer>();
    container.RegisterType<OpenStartGameWindowCommand>();
    container.RegisterSingleton<SituationalOfferService>();
    container.RegisterType<BoosterOfferHandler>();
    container.RegisterType<BonusOfferHandler>();
    container.RegisterType<AdvantageOfferHandler>();
}

} // namespace Tallow
