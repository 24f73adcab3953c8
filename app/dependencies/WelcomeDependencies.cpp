/*
 * Registers the start-up services and decides how the welcome scene fills its container.
 */
#include "app/dependencies/SceneDependencies.h"
#include "toolkit/ShadersPreloader.h"
#include "town/account/CheckGdprState.h"
#include "town/account/OblivionService.h"
#include "town/gifts/daily/DailyBonusService.h"

namespace Tallow {

void BuildStartUp(Container& container) {
    container.RegisterSingleton<ShadersPreloader>();
    container.RegisterSingleton<DailyBonusService>();
    container.RegisterType<CheckGdprState>();
    container.RegisterSingleton<OblivionService>();
}

void WelcomeDependenciesBuilder::Build(Container& container) {
    // With the Player scope already open, the inherited Update is enough; otherwise the full Build
    // runs. The class name before Build is needed: a plain call to Build would reach this same
    // function again, without end.
    container.IsScopeOpen(int(SceneType::Player)) ? Update(container)
                                                  : InitDependenciesBuilder::Build(container);
}

} // namespace Tallow
