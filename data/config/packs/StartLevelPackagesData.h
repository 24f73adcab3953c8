#pragma once
#include "data/BoardTypes.h"
#include "data/economy/PackageContent.h"

namespace Tallow {

struct BoosterPackageData {
    SlotType Type = SlotType::Ordinary;
    int Count = 0;
};
BOOST_DESCRIBE_STRUCT(BoosterPackageData, (), (Type, Count))

/// What a booster package puts on the board.
struct StartLevelPackageData {
    Tallow::PackageType PackageType = Tallow::PackageType::TwoBombs;
    std::vector<BoosterPackageData> Content;
    std::string ImageName;
    bool Locked = false, UnlockedOnThisLevel = false;
};
BOOST_DESCRIBE_STRUCT(StartLevelPackageData, (),
                      (PackageType, Content, ImageName, Locked, UnlockedOnThisLevel))

/// The booster packages, at the place of their type.
struct StartLevelPackagesData {
    std::vector<StartLevelPackageData> data;
};
BOOST_DESCRIBE_STRUCT(StartLevelPackagesData, (), (data))

} // namespace Tallow
