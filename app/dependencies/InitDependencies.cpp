#include "app/dependencies/SceneDependencies.h"
#include "data/config/ConfigContainers.h"
#include "data/config/LocalizationsLoader.h"
#include "data/config/SettingsAssets.h"
#include "data/economy/MonetizationExtensions.h"
#include "data/resources/DaysDataContainer.h"
#include "data/resources/LivesUpdater.h"
#include "data/story/SavesManager.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/helpers/AssetLoadManager.h"
#include "framework/helpers/CoroutineRunner.h"
#include "framework/localization/LocalizationService.h"
#include "framework/logging/ReportSources.h"
#include "framework/queues/BaseQueueRunner.h"
#include "framework/timers/TimerManager.h"
#include "toolkit/RenderTexturesContainer.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/audio/AudioPlayer.h"
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {
namespace {

constexpr int Last = std::numeric_limits<int>::max(); // among its siblings

/// What the framework wants to know of the player, told by their state.
class PlayerAnswers : public IPlayerLanguage,
                      public IPlayerConsent,
                      public IReportedState,
                      public IDependent {
public:
    Dependency<UserDataContainer> User{this};

    SystemLanguage CurrentLanguage() const override { return User->generalData.CurrentLanguage(); }
    void SetCurrentLanguage(SystemLanguage language) override {
        User->generalData.SetCurrentLanguage(language);
    }
    bool GdprAccept() const override { return User->generalData.GdprAccept(); }
    JsonValue ReportedState() const override { return ParseJson(User->GetDataJson()); }
};

} // namespace

void InitDependenciesBuilder::Update(Container&) {}

void InitDependenciesBuilder::Build(Container& container) {
    container.RegisterSingleton<IResolutionManager, DefaultResolutionManager>();
    container.RegisterSingleton<PlayerProfile>();
    container.RegisterSingleton<LivesUpdater>();
    container.RegisterSingleton<CreateControllerCommand>();
    container.RegisterSingleton<QueueRunnersFactory>();
    container.RegisterSingleton<RenderTexturesContainer>();
    container.RegisterSingleton<CurrencyCodeProvider>();
    container.RegisterSingleton<IAudioCommandsExecuter, CachedAudioCommandsExecuter>();
    container.RegisterSingleton<AudioPlayer>();
    container.RegisterSingletonDependentInstance<DaysDataContainer>(DaysDataContainer::Instance());
    container.RegisterSingletonDependentInstance<SceneLoader>(SceneLoader::Instance());
    container.RegisterSingletonDependentInstance<CookingEventLevelsContainer>(
        CookingEventLevelsContainer::Instance());
    container.RegisterSingletonDependentInstance<HomeUpgradeDataContainer>(
        HomeUpgradeDataContainer::Instance());
    container.RegisterSingletonDependentInstance<DecorSkinsContainer>(DecorSkinsContainer::Instance());
    container.RegisterSettingsAsset<LevelRewardSettings>("Settings/LevelRewardSettings");
    container.RegisterLazyTemplateObject<CoroutineRunner>("CoroutineRunner", "CoroutineRunner", Last);
    container.RegisterLazyTemplateObject<AudioMixerContainer>("AudioMixerContainer",
                                                              "Audio/AudioMixerContainer", Last);
    Update(container);

    container.RegisterSingleton<TimerManager>();
    container.RegisterType<BuildingSavesDataGetter>();
    container.RegisterSingleton<InfinityLivesHolder>();

    container.RegisterSingleton<UserDataContainer>();
    container.RegisterSingleton<PlayerAnswers>();
    auto answers = [&container] { return container.Resolve<PlayerAnswers>(); };
    container.RegisterSingleton<IPlayerLanguage>(answers);
    container.RegisterSingleton<IPlayerConsent>(answers);
    container.RegisterSingleton<IReportedState>(answers, "dump");

    container.RegisterSingleton<ILocalizationLoader, LocalizationsLoader>();
    container.RegisterSingleton<ILocalizationService, LocalizationService>();
    container.RegisterSingleton<AssetLoadManager>();
}

} // namespace Tallow
