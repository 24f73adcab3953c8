#pragma once
#include "platform/scene/SceneObject.h"

/// Finds objects by paths such as "ScreenSpaceUI/SafeArea/HUD", whose first part names an active object with
/// the tag "RootObject". None when a part is missing.
namespace Tallow::SceneObjectFinder {

struct ChildAndParentResult {
    SceneObject* Child = nullptr;
    SceneObject* Parent = nullptr;
};

SceneObject* Find(std::string_view path);
/// The object at the path, and the one at the path without its last part.
ChildAndParentResult FindChildAndParent(std::string_view path);

} // namespace Tallow::SceneObjectFinder
