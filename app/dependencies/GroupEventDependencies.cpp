/*
 * Adds the level events of the booster and winners competitions to the factory, and the water
 * carrier to the container. Each competition has the same three stages: start, intro and rating.
 * The factory is resolved first, so it must already be registered.
 */
#include "app/dependencies/GroupEventDependencies.h"

#include "events/group/GroupEventProcessors.h"
#include "events/group/WaterCarrier.h"
#include "framework/container/Container.h"
#include "town/events/LevelEventProcessorFactory.h"

namespace Tallow {

void BuildGroupEvents(Container& container) {
    LevelEventProcessorFactory& events = *container.Resolve<LevelEventProcessorFactory>();
    events.Register<StartBoosterEventProcessor>(LevelEventType::StartBoosterEvent);
    events.Register<BoosterEventIntroEventProcessor>(LevelEventType::BoosterEventIntro);
    events.Register<BoosterEventRatingEventProcessor>(LevelEventType::BoosterEventRating);
    events.Register<StartWinnersEventProcessor>(LevelEventType::StartWinnersEvent);
    events.Register<WinnersEventIntroEventProcessor>(LevelEventType::WinnersEventIntro);
    events.Register<WinnersEventRatingEventProcessor>(LevelEventType::WinnersEventRating);
    // The character stands directly under the screen's interface, and the largest int places it
    // last among its siblings.
    container.RegisterLazyTemplateObject<WaterCarrier>("ScreenSpaceUI/WaterCarrierCharacter",
                                                       "Match3/WaterCarrierCharacter",
                                                       std::numeric_limits<int>::max());
}

} // namespace Tallow
