/*
 * Registers the sign-in and friends services, the inbox data and the sign-in level events, in
 * three separate steps. The first two just add registrations. BuildSignInEvents resolves the level
 * event factory while it runs, so the container must be able to supply that factory by then.
 */
#include "app/dependencies/AccountDependencies.h"

#include "town/account/prompt/ForceSocialEvents.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/friends/FriendsProvider.h"
#include "town/friends/InboxDataProvider.h"
#include "town/friends/LivesExchange.h"

namespace Tallow {

void BuildAccount(Container& container) {
    container.RegisterSingleton<SelectProfileCommand>();
    container.RegisterSingleton<SocialService>();
    container.RegisterSingleton<FriendsProvider>();
    container.RegisterSingleton<LivesExchange>();
}

void BuildFriendsInbox(Container& container) { container.RegisterSingleton<InboxDataProvider>(); }

void BuildSignInEvents(Container& container) {
    const auto events = container.Resolve<LevelEventProcessorFactory>();
    events->Register<ForceSocialEventProcessor>(LevelEventType::ForceSocialEvent);
    events->Register<ForceSocialRewardEventProcessor>(LevelEventType::ForceSocialGetRewardEvent);
}

} // namespace Tallow
