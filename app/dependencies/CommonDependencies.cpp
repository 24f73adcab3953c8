#include "app/dependencies/SceneDependencies.h"
#include "framework/timers/TimerModels.h"
#include "framework/timers/TimerViews.h"

namespace Tallow {

void CommonDependenciesBuilder::Build(Container& container) {
    container.RegisterSingleton<TimerModelsFactory>();
}

} // namespace Tallow
