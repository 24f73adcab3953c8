#include "app/dependencies/SceneDependencies.h"

namespace Tallow {

void CookingEventDependenciesBuilder::Build(Container& container) {}

} // namespace Tallow
