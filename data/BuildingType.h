#pragma once
#include <boost/describe.hpp>

namespace Tallow {

/// The buildings of the town. Their names are part of many keys and paths, their numbers of saved state.
enum class BuildingType {
    None = 0,
    Home = 1,
    Gardenbed = 2,
    Well = 3,
    PoultryYard = 4,
    Barn = 5,
    Livestock = 6,
    Hay = 7,
    Mill = 8,
    Silo = 9,
    Fruitgarden = 10,
    Fruitstock = 11,
    Bridge = 12,
    Apiary = 13,
    HoneyShop = 14,
    Kitchen = 15,
    Forest = 16
};
BOOST_DESCRIBE_ENUM(BuildingType, None, Home, Gardenbed, Well, PoultryYard, Barn, Livestock, Hay, Mill, Silo,
                    Fruitgarden, Fruitstock, Bridge, Apiary, HoneyShop, Kitchen, Forest)

/// What a worker of the town does for his building.
enum class WorkerType { Support = 0, BonusGenerator = 1 };
BOOST_DESCRIBE_ENUM(WorkerType, Support, BonusGenerator)

} // namespace Tallow
