/*
 * Builds the view of an area from the template named after its building, prepares its pieces and
 * files it under that building, where others can look it up.
 */
#include "town/map/lockers/LockerAreas.h"

#include "platform/scene/Template.h"

namespace Tallow {

REGISTER_COMPONENT(LockerArea);

void LockerArea::Init() {
    for (const Handle<IShaderLevelUpObject>& piece : Objects()) piece->Init();
}

void LockerAreaViewsContainer::Add(BuildingType type, LockerArea& view) {
    // The first view stays; a second for the same building is an error.
    if (!_views.TryAdd(type, &view))
        throw ArgumentError(Format("There is a locker area view for building ({0}) already", EnumName(type)));
}

LockerArea& LockerAreaViewsContainer::Get(BuildingType type) const {
    // A view that is listed but whose object is gone counts as missing too.
    if (const Handle<LockerArea>* view = _views.TryGet(type); view && *view) return **view;
    throw NotFoundError(Format("There is no locker area view for building ({0})", EnumName(type)));
}

LockerArea& LockerAreaViewsFactory::Build(BuildingType type) {
    auto& view = PartOfCopy<LockerArea>(Instantiate("Map/Lockers/LockerArea_" + EnumName(type)));
    view.Init();
    Views->Add(type, view);
    return view;
}

} // namespace Tallow
