/*
 * Registers the shop service, the offers and the first payment discount for the whole run, and
 * their level events for the town. Both functions resolve something while they run: the first
 * needs the handler container, the second the level event factory. These must be registered before
 * the calls.
 */
#include "app/dependencies/EconomyDependencies.h"

#include "economy/MonetizationService.h"
#include "economy/discount/FirstPaymentDiscountEvent.h"
#include "economy/town/OfferProcessors.h"
#include "economy/town/StartBundleEventProcessor.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/windows/lives/AddLivesAfterGameProcessor.h"

namespace Tallow {

void BuildEconomy(Container& container) {
    container.RegisterSingleton<IMonetizationService, MonetizationService>();
    container.RegisterSingleton<OfferService>();
    container.RegisterSingleton<OffersTriggerService>();
    // The interface leads to the singleton above, so those who ask for IOfferTriggers share its
    // state with those who ask for the class. The discount below is done in the same way.
    container.RegisterType<IOfferTriggers>(
        [&container] { return container.Resolve<OffersTriggerService>(); });
    container.RegisterSingleton<FirstPaymentDiscountController>();
    container.RegisterType<IFirstPaymentDiscount>(
        [&container] { return container.Resolve<FirstPaymentDiscountController>(); });
    // This runs during registration, not on first use.
    container.Resolve<ActionableHandlerContainer>()->RegisterHandler(
        std::make_shared<StartBundleOfferHandler>());
}

void BuildTownEconomy(Container& container) {
    using enum LevelEventType;
    container.RegisterSingleton<StartBundleObjectsMapContainer>();
    // The reference doesn't own the factory; the container has to keep it alive while the
    // processors are added.
    LevelEventProcessorFactory& events = *container.Resolve<LevelEventProcessorFactory>();
    events.Register<StartBundleEventProcessor>(ActivateStartBundle);
    events.Register<ShowOfferWindowEventProcessor>(ShowOfferWindow);
    events.Register<DateTimeOfferEventProcessor>(ActivateDateTimeOffer);
    events.Register<OfferIconLevelEvent>(OffersIcons);
    events.Register<FirstPaymentDiscountEventProcessor>(PaymentDiscountEvent);
    events.Register<AddLivesAfterGameProcessor>(AddLivesAfterGame);
}

} // namespace Tallow
