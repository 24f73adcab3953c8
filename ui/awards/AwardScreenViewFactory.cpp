/*
 * Copies award screens from resources onto the interface root, which is looked up on injection and
 * so has to exist by then.
 */
#include "ui/awards/AwardScreenViewFactory.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/scenes/SceneObjectFinder.h"

namespace Tallow {

void AwardScreenViewFactory::OnInjected() { _root = SceneObjectFinder::Find("ScreenSpaceUI"); }

SceneObject& AwardScreenViewFactory::Make(const std::string& name) {
    return EngineExtensions::InstantiateFromResources(_root, "Map/UI/Awards/" + name);
}

void AwardScreenViewFactory::Prepare(BaseAwardScreenView& screen) {
    try {
        DIContainerShell::BuildUp(screen);
        // Init runs second because it may use the injected dependencies.
        screen.Init();
    } catch (...) {
        screen.Object().Destroy(); // it would take every tap
        throw;
    }
}

} // namespace Tallow
