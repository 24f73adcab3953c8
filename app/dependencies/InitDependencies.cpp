#include "app/dependencies/SceneDependencies.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/helpers/CoroutineRunner.h"
#include "framework/localization/LocalizationService.h"
#include "framework/queues/BaseQueueRunner.h"
#include "framework/timers/TimerManager.h"

namespace Tallow {
namespace {

constexpr int Last = std::numeric_limits<int>::max(); // among its siblings

} // namespace

void InitDependenciesBuilder::Update(Container& container) {}

void InitDependenciesBuilder::Build(Container& container) {
    container.RegisterSingleton<CreateControllerCommand>();
    container.RegisterSingleton<QueueRunnersFactory>();
    container.RegisterSingletonDependentInstance<SceneLoader>(SceneLoader::Instance());
    container.RegisterLazyTemplateObject<CoroutineRunner>("CoroutineRunner", "CoroutineRunner", Last);
    Update(container);

    container.RegisterSingleton<TimerManager>();
    container.RegisterSingleton<ILocalizationService, LocalizationService>();
}

} // namespace Tallow
