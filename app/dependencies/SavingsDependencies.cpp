/*
 * Connects the cash vault and the cumulative offer to the game in two steps: BuildSavings
 * registers their providers, and BuildTownSavings adds their intro and icon processors to the
 * level event factory.
 */
#include "app/dependencies/SavingsDependencies.h"

#include "economy/coupons/CumulativeOfferController.h"
#include "economy/vault/CashVaultController.h"
#include "town/events/LevelEventProcessorFactory.h"

namespace Tallow {

void BuildSavings(Container& container) {
    container.RegisterSingleton<CashVaultProvider>();
    container.RegisterSingleton<CumulativeOfferProvider>();
}

void BuildTownSavings(Container& container) {
    // Only a reference is kept: the factory belongs to the container, where BuildStory must have
    // registered it before this line runs.
    LevelEventProcessorFactory& events = *container.Resolve<LevelEventProcessorFactory>();
    events.Register<CashVaultIntroLevelEvent>(LevelEventType::CashVaultIntroEvent);
    events.Register<CashVaultIconLevelEvent>(LevelEventType::CashVaultIcon);
    events.Register<CumulativeOfferIntroLevelEvent>(LevelEventType::CumulativeOfferIntroEvent);
    events.Register<CumulativeOfferIconLevelEvent>(LevelEventType::CumulativeOfferIcon);
}

} // namespace Tallow
