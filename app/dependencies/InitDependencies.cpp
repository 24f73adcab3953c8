/*
 * Fills the container that serves the whole run, before the scenes add their own registrations.
 * Build starts with the basic services and shared data, continues with timers and buildings, then
 * calls the builders of the single areas, and ends with localization and asset loading. Most
 * entries are recipes that the container keeps, but some steps already fetch objects while they
 * run, and for those the order counts. The helpers above Build cover the shop and the player's
 * state.
 */
#include "analytics/AnalyticsModule.h"
#include "app/dependencies/AccountDependencies.h"
#include "app/dependencies/AchievementDependencies.h"
#include "app/dependencies/CheckpointDependencies.h"
#include "app/dependencies/EconomyDependencies.h"
#include "app/dependencies/HudDependencies.h"
#include "app/dependencies/LevelStartDependencies.h"
#include "app/dependencies/LoadingDependencies.h"
#include "app/dependencies/SavingsDependencies.h"
#include "app/dependencies/SceneDependencies.h"
#include "app/dependencies/StoryDependencies.h"
#include "app/dependencies/TownDependencies.h"
#include "app/dependencies/WindowDependencies.h"
#include "data/config/LocalizationsLoader.h"
#include "data/config/settings/LevelRewardSettings.h"
#include "data/economy/AdditionalContentProvider.h"
#include "data/economy/LevelWinnings.h"
#include "data/economy/MonetizationExtensions.h"
#include "data/economy/PaymentService.h"
#include "data/economy/ScriptedStore.h"
#include "data/progress/LevelProvider.h"
#include "data/resources/CookingEventLevelsContainer.h"
#include "data/resources/DaysDataContainer.h"
#include "data/resources/DecorSkinsContainer.h"
#include "data/resources/HomeUpgradeDataContainer.h"
#include "data/resources/InfinityLivesHolder.h"
#include "data/resources/LivesUpdater.h"
#include "data/story/BuildingLevels.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "data/story/LevelBuilding.h"
#include "data/story/SavesManager.h"
#include "data/town/BuildingsContainer.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/helpers/AssetLoadManager.h"
#include "framework/helpers/CoroutineRunner.h"
#include "framework/localization/LocalizationService.h"
#include "framework/queues/BaseQueueRunner.h"
#include "framework/timers/TimerManager.h"
#include "match3/session/LoyaltyFlagsController.h"
#include "toolkit/RenderTexturesContainer.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/audio/AudioPlayer.h"
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {
namespace {

constexpr int Last = std::numeric_limits<int>::max(); // among its siblings

/// The shop: what is sold, bought and granted.
void BuildMonetization(Container& container) {
    // The store, payment and content interfaces are bound to their classes here, so another
    // implementation can be put in without a change to those who resolve the interface.
    container.RegisterSingleton<IStore, ScriptedStore>();
    container.RegisterSingleton<IPaymentService, PaymentService>();
    container.RegisterSingleton<IContentProcessorsFactory, ContentProcessorFactory>();
    container.RegisterType<IGameContentService, GameContentService>();
    container.RegisterSingleton<PackageContents>();
    container.RegisterType<PaymentContentService>();
    container.RegisterSingleton<AdditionalContentProvider>();
    container.RegisterSingleton<LevelWinnings>();
    // Whoever needs the current building asks for the interface and doesn't depend on
    // LevelBuilding.
    container.RegisterSingleton<ICurrentBuilding, LevelBuilding>();
    container.RegisterSingleton<BuildingLevels>();
}

/// What the player has, and what the framework wants to know of it.
void BuildPlayerState(Container& container) {
    container.RegisterSingleton<UserDataContainer>();
    // Gives the address of a member inside the shared user data, not a copy, so changes made there
    // are seen through both interfaces below. The pointer owns nothing and is good as long as the
    // container holds the user data. The lookup waits until somebody asks, but the container
    // itself is captured by reference and must outlive the lambda.
    auto general = [&container] { return &container.Resolve<UserDataContainer>()->generalData; };
    container.RegisterType<IPlayerLanguage>(general);
    container.RegisterType<IPlayerConsent>(general);
    // Here the whole user data stands in for the interface, under the name "dump", which sets this
    // registration apart from others of the same interface.
    container.RegisterType<IReportedState>([&container] { return container.Resolve<UserDataContainer>(); },
                                           "dump");
}

} // namespace

// The welcome windows are kept apart from the rest so that they can be registered without
// repeating Build, which calls this as one of its steps.
void InitDependenciesBuilder::Update(Container& container) { BuildWelcomeWindows(container); }

void InitDependenciesBuilder::Build(Container& container) {
    container.RegisterSingleton<IResolutionManager, DefaultResolutionManager>();
    container.RegisterSingleton<PlayerProfile>();
    container.RegisterSingleton<LivesUpdater>();
    container.RegisterSingleton<LoyaltyFlagsController>();
    container.RegisterSingleton<CreateControllerCommand>();
    container.RegisterSingleton<QueueRunnersFactory>();
    container.RegisterSingleton<RenderTexturesContainer>();
    container.RegisterSingleton<CurrencyCodeProvider>();
    container.RegisterSingleton<IAudioCommandsExecuter, CachedAudioCommandsExecuter>();
    container.RegisterSingleton<AudioPlayer>();
    // Objects that already have an instance of their own are handed over as they are. Instance()
    // is called right here, during registration, so whatever it needs must be ready before Build
    // runs. The same holds for the four that follow.
    container.RegisterSingletonDependentInstance<DaysDataContainer>(DaysDataContainer::Instance());
    container.RegisterSingletonDependentInstance<SceneLoader>(SceneLoader::Instance());
    container.RegisterSingletonDependentInstance<CookingEventLevelsContainer>(
        CookingEventLevelsContainer::Instance());
    container.RegisterSingletonDependentInstance<HomeUpgradeDataContainer>(
        HomeUpgradeDataContainer::Instance());
    container.RegisterSingletonDependentInstance<DecorSkinsContainer>(DecorSkinsContainer::Instance());
    container.RegisterSingleton<ILevelProvider, LevelProvider>();
    container.RegisterSettingsAsset<LevelRewardSettings>("Settings/LevelRewardSettings");
    // The path has no parent in it, so the runner stands at the top level, as the audio mixer
    // container does.
    container.RegisterLazyTemplateObject<CoroutineRunner>("CoroutineRunner", "CoroutineRunner", Last);
    container.RegisterLazyTemplateObject<AudioMixerContainer>("AudioMixerContainer",
                                                              "Audio/AudioMixerContainer", Last);
    Update(container);

    container.RegisterSingleton<TimerManager>();
    container.RegisterSingleton<BuildingsSaver>();
    container.RegisterSingleton<BuildingsContainer>();
    container.RegisterType<BuildingSavesDataGetter>();
    container.RegisterSingleton<InfinityLivesHolder>();

    // The user data comes before the area builders, so a builder that has to resolve it while it
    // registers can do so.
    BuildPlayerState(container);
    BuildProgress(container);
    AnalyticsModule().Build(container);
    BuildSceneChanges(container);
    BuildWindows(container);
    BuildHudServices(container);
    BuildTownMemory(container);
    // This stands above BuildEconomy, which resolves the container of handlers during its run and
    // adds the bundle offer's handler to it. Whatever registers that container must not move below
    // BuildEconomy.
    BuildNotificationHandlers(container);
    BuildAchievementProgress(container);
    BuildHelpers(container);
    BuildServer(container);
    BuildAccount(container);
    BuildStartUp(container);
    BuildMonetization(container);
    BuildEconomy(container);
    BuildSavings(container);
    // Adds nothing unless the debug switch is on, so no test is needed here.
    BuildDeveloperSaves(container);

    // The loader and the service are bound through their interfaces, as the store is.
    container.RegisterSingleton<ILocalizationLoader, LocalizationsLoader>();
    container.RegisterSingleton<ILocalizationService, LocalizationService>();
    container.RegisterSingleton<AssetLoadManager>();
}

} // namespace Tallow
