#pragma once
#include "platform/scene/SceneObject.h"

#include <map>

namespace Tallow {

class BaseWindowView;

/// The views of the windows: one of each template, and a second for popups. Each is made at its first use
/// below the scene's "WindowsRoot", and ends with it.
class WindowViewsContainer {
public:
    BaseWindowView& Get(const std::string& templatePath, bool isPopup = false);

private:
    using Views = std::map<std::string, Handle<BaseWindowView>>;
    Views _windowsViews, _popupsViews;
};

} // namespace Tallow
