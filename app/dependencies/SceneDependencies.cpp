/*
 * Hands DIContainerShell one builder object for each of the five scene types named here and passes
 * on its ownership.
 */
#include "app/dependencies/SceneDependencies.h"

namespace Tallow {

void SetDependenciesBuilders() {
    DIContainerShell::SetBuilder(SceneType::Welcome, std::make_unique<WelcomeDependenciesBuilder>());
    // The welcome builder derives from this one and falls back on its Build.
    DIContainerShell::SetBuilder(SceneType::Player, std::make_unique<InitDependenciesBuilder>());
    DIContainerShell::SetBuilder(SceneType::Map, std::make_unique<MapDependenciesBuilder>());
    DIContainerShell::SetBuilder(SceneType::Match3, std::make_unique<Match3DependenciesBuilder>());
    DIContainerShell::SetBuilder(SceneType::CookingEvent,
                                 std::make_unique<CookingEventDependenciesBuilder>());
}

} // namespace Tallow
