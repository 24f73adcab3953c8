/*
 * Finds or makes the one view of each kind, and keeps a new one inactive under the root until its
 * show.
 */
#include "ui/loading/LoadingScreenFactory.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

BaseLoadingScreenView& LoadingScreenFactory::ViewOf(const std::type_info& kind) {
    // A reference, so that the assignment below fills the map's own entry.
    Handle<BaseLoadingScreenView>& view = views[kind];
    if (!view) {
        view = &EngineExtensions::InstantiateFromResources<BaseLoadingScreenView>(
            &Root->RootTransform(), "UI/LoadingScreens/" + TypeName(kind));
        view->Object().SetActive(false);
    }
    return *view;
}

} // namespace Tallow
