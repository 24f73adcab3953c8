#pragma once
#include "platform/core/Delegate.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"

#include <map>

namespace Tallow {

/// Something that an arrow can point at.
class IPointerTransformHolder {
public:
    /// Where the arrow's tip is.
    virtual SceneObject& PointerTransform() const = 0;

protected:
    ~IPointerTransformHolder() = default;
};

/// An arrow; hidden unless it points.
class ArrowPointerView : public Component {
public:
    void Init(SceneObject& root);
    void Show() { Object().SetActive(true); }
    void Dispose() { Object().SetActive(false); }
};

/// The town's arrows, which point at a target until the player presses it. A target goes by the name of its
/// class, and by a name of its own where there are several. One without an arrow is pointed at unseen.
class PointersController {
public:
    /// A second one of the same names takes the place of the first. A class that has no arrow is an error.
    void AddPointerTarget(std::string_view target, const IPointerTransformHolder& holder,
                          std::string_view name = "");
    /// The action runs at each press from now on, in place of an earlier one.
    void Point(std::string_view target, Delegate<void()> action = {}, std::string_view name = "");
    void OnClick(std::string_view target, std::string_view name = "");

private:
    struct Pointer {
        Handle<ArrowPointerView> View;
        Delegate<void()> Action;
    };
    Pointer& Of(std::string_view target, std::string_view name) {
        return _pointers[Format("{0}{1}", target, name)];
    }

    std::map<std::string, Pointer> _pointers;
};

} // namespace Tallow
