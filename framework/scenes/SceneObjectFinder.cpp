/*
 * Walks a path name by name, carrying the last two objects reached, so that one pass yields both
 * the object and its parent.
 */
#include "framework/scenes/SceneObjectFinder.h"
#include "platform/scene/Scenes.h"

namespace Tallow::SceneObjectFinder {

SceneObject* Find(std::string_view path) { return FindChildAndParent(path).Child; }

ChildAndParentResult FindChildAndParent(std::string_view path) {
    ChildAndParentResult found;
    bool isRoot = true;
    for (const std::string& name : Split(path, '/')) {
        // A gap in the middle empties the whole result. When only the last of several parts is
        // missing, Parent stays set and Child is null.
        if (!isRoot && !found.Child) return {};
        found.Parent = found.Child;
        found.Child = isRoot ? Scenes::FindObject([&](const SceneObject& object) {
            return object.Tag() == "RootObject" && object.Name() == name;
        })
                             : found.Parent->Find(name);
        isRoot = false;
    }
    return found;
}

} // namespace Tallow::SceneObjectFinder
