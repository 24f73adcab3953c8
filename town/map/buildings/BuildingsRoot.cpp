/*
 * Finds where a building's stages belong by looking for the child that bears the name of the
 * building's enum value.
 */
#include "town/map/buildings/BuildingsRoot.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(BuildingsRoot);

SceneObject& BuildingsRoot::GetRoot(BuildingType type) const {
    if (SceneObject* root = Object().Find(EnumName(type))) return *root;
    Log().Error("root not found " + EnumName(type));
    return Object();
}

} // namespace Tallow
