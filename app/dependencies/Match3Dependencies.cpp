#include "app/dependencies/SceneDependencies.h"

namespace Tallow {

void Match3DependenciesBuilder::Build(Container& container) { CommonDependenciesBuilder().Build(container); }

} // namespace Tallow
