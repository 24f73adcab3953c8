#pragma once
#include "data/BuildingType.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// The object below which the town's buildings and roads stand, with a child for the stages of each building.
class BuildingsRoot : public Component {
public:
    SceneObject& GetRoot() const { return Object(); }
    /// Without such a child the root itself, and an error in the log.
    SceneObject& GetRoot(BuildingType type) const;
};

} // namespace Tallow
