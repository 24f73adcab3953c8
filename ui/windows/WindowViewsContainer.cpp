#include "ui/windows/WindowViewsContainer.h"

#include "framework/helpers/EngineExtensions.h"
#include "framework/scenes/SceneObjectFinder.h"
#include "ui/windows/BaseWindowView.h"

namespace Tallow {

/// The welcome scene comes first: while it lasts, the town may be waiting behind it.
static SceneObject* FindWindowsRoot() {
    SceneObject* root = SceneObjectFinder::Find("ScreenSpaceUIWelcome/WindowsRoot");
    return root ? root : SceneObjectFinder::Find("ScreenSpaceUI/WindowsRoot");
}

BaseWindowView& WindowViewsContainer::Get(const std::string& templatePath, bool isPopup) {
    Handle<BaseWindowView>& view = (isPopup ? _popupsViews : _windowsViews)[templatePath];
    if (!view)
        view = &EngineExtensions::InstantiateFromResources<BaseWindowView>(FindWindowsRoot(), templatePath);
    return *view;
}

} // namespace Tallow
