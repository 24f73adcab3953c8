#include "app/dependencies/SceneDependencies.h"
#include "framework/helpers/Repeaters.h"

namespace Tallow {

void MapDependenciesBuilder::Build(Container& container) {
    container.RegisterSingleton<RepeaterFactory>();
    CommonDependenciesBuilder().Build(container);
}

} // namespace Tallow
