/*
 * Registers the town's gifts: the daily bonus, the treasure, the request for a rating and the
 * update letter. Settings, map objects and controllers go into the container first, then the seven
 * level events go to the factory. That factory is resolved on the spot, so it has to be registered
 * before this step.
 */
#include "app/dependencies/GiftDependencies.h"

#include "data/config/settings/BonusMoveSetting.h"
#include "data/config/settings/StarsMoveSettings.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/gifts/GiftCoins.h"
#include "town/gifts/daily/DailyBonusEvents.h"
#include "town/gifts/letter/UpdateLetterController.h"
#include "town/gifts/rating/RateUsFlow.h"
#include "town/gifts/treasure/TreasureEvents.h"

namespace Tallow {

// Takes the factory and not the container, so it can add processors but has no way to register
// services.
static void RegisterGiftEvents(LevelEventProcessorFactory& events) {
    using enum LevelEventType;
    events.Register<DailyBonusEventProcessor>(ActivateDailyBonus);
    events.Register<DailyBonusWindowEventProcessor>(ShowDailyBonusWindow);
    events.Register<TreasureEventProcessor>(TreasureLevelEvent);
    events.Register<TreasureGetRewardEventProcessor>(TreasureGetRewardEvent);
    events.Register<ShowTreasureWindowEventProcessor>(ShowTreasureWindowEvent);
    events.Register<RateUsEventProcessor>(RateUsLevelEvent);
    events.Register<ShowUpdateLetterWindowEventProcessor>(ShowUpdateLetterWindowEvent);
}

void BuildTownGifts(Container& container) {
    // The string is the asset's path, and the type decides who gets it; the two settings don't
    // need names to be told apart.
    container.RegisterSettingsAsset<DailyBonusMoveSetting>("Settings/DailyBonusMoveSetting");
    container.RegisterSettingsAsset<StarsMoveSettings>("Settings/StarsMoveSettings");
    // The first path is the place in the scene, the second the template. The largest int puts the
    // tree last among its siblings.
    container.RegisterLazyTemplateObject<DailyBonusTree>("GlobalMap/Buildings/DailyBonusTree",
                                                         "Map/DailyBonusObjects/DailyBonusTree",
                                                         std::numeric_limits<int>::max());
    container.RegisterSingleton<DailyBonusMapObjectsContainer>();
    container.RegisterSingleton<TreasureMapContainer>();
    container.RegisterSingleton<TreasureTimeController>();
    container.RegisterSingleton<GiftCoins>();
    RegisterGiftEvents(*container.Resolve<LevelEventProcessorFactory>());
}

} // namespace Tallow
