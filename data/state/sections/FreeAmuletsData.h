/*
 * Supplies the map of buildings for the shared base, which is a friend so that it can reach the
 * private container.
 */
#pragma once
#include "data/BuildingType.h"
#include "data/state/sections/BaseFreeContentData.h"

namespace Tallow {

/// Buildings whose amulet is free.
class FreeAmuletsData : public BaseFreeContentData<FreeAmuletsData, BuildingType> {
    friend BaseFreeContentData;
    OrderedMap<int, BuildingType> container;
    BOOST_DESCRIBE_CLASS(FreeAmuletsData, (), (), (), (container))
};

} // namespace Tallow
