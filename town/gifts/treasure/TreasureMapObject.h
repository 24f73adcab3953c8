#pragma once
#include "platform/scene/SceneObject.h"
#include "toolkit/input/Clickable.h"
#include "ui/hud/PointersController.h"

namespace Tallow {

/// The chest that stands on the green while its clock runs.
class TreasureMapObject : public Component, public IClickable, public IPointerTransformHolder {
public:
    Event<> OnClickObject;

    glm::vec3 CharacterPosition() const { return _characterPosition->Position(); }
    SceneObject& PointerTransform() const override { return **_pointerTransform; }
    void OnClick(glm::vec2) override { OnClickObject.Raise(); }

private:
    Field<Handle<SceneObject>> _characterPosition{this, "CharacterPosition"},
        _pointerTransform{this, "PointerTransform"};
};

/// Holds the town's one chest.
class TreasureMapContainer {
public:
    /// Puts it there if need be.
    TreasureMapObject& Get();
    void DestroyObject();

private:
    Handle<TreasureMapObject> _chest;
};

} // namespace Tallow
