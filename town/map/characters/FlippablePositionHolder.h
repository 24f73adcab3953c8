#pragma once
#include "data/town/IBuildingView.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Marks a place where a character stands.
class FlippablePositionHolder : public Component {
public:
    FlippablePosition Position() const { return {Object().Position(), _flipX}; }

private:
    Field<bool> _flipX{this, "FlipX"};
};

} // namespace Tallow
