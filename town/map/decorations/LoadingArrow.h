#pragma once
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Fills up over a decoration while a finger holds it.
class LoadingArrow : public Component {
public:
    void Show(glm::vec2 viewportPoint);
    void Hide() { Object().SetActive(false); }

private:
    Field<float> _offset{this, "Offset", 75};
};

} // namespace Tallow
