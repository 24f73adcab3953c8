/*
 * Creates the chest from its resource on the first request and hands out the same one until it is
 * destroyed.
 */
#include "town/gifts/treasure/TreasureMapObject.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(TreasureMapObject);

TreasureMapObject& TreasureMapContainer::Get() {
    if (!_chest)
        _chest = &EngineExtensions::InstantiateFromResources<TreasureMapObject>("Map/Objects/TreasureObject");
    return *_chest;
}

void TreasureMapContainer::DestroyObject() {
    // Empties the handle first, so that the next Get() makes a new chest.
    if (_chest) std::exchange(_chest, nullptr)->Object().Destroy();
}

} // namespace Tallow
