#include "app/dependencies/AccountDependencies.h"

#include "town/account/prompt/ForceFbConfirmWindow.h"
#include "town/account/prompt/ForceFbWindow.h"
#include "town/account/prompt/ForceSocialEvents.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/help/HelpWindow.h"
#include "town/settings/ConfirmRemoveWindow.h"
#include "town/settings/SettingsWindow.h"
#include "town/windows/friends/FriendsWindows.h"

namespace Tallow {

void BuildAccount(Container& container) {
    container.RegisterSingleton<SelectProfileCommand>();
    container.RegisterSingleton<SocialService>();
    container.RegisterSingleton<FriendsProvider>();
    container.RegisterSingleton<LivesExchange>();

    const auto windows = container.Resolve<WindowModelsFactory>();
    windows->Register<AskWindowModel>();
    windows->Register<ConfirmRemoveWindowDataModel>();
    windows->Register<ForceFbConfirmWindowModel>();
    windows->Register<ForceFbWindowModel>();
    windows->Register<HelpWindowModel>();
    windows->Register<SendWindowModel>();
    windows->Register<SettingsWindowModel>();
}

void BuildFriendsInbox(Container& container) { container.RegisterSingleton<InboxDataProvider>(); }

void BuildSignInEvents(Container& container) {
    const auto events = container.Resolve<LevelEventProcessorFactory>();
    events->Register<ForceSocialEventProcessor>(LevelEventType::ForceSocialEvent);
    events->Register<ForceSocialRewardEventProcessor>(LevelEventType::ForceSocialGetRewardEvent);
}

} // namespace Tallow
