#pragma once
#include "platform/core/Json.h"

namespace Tallow {

enum class ContentType { Gold = 0, Booster = 1, BonusObject = 2, Lives = 3, Bonus = 4, InfinityLives = 5 };
BOOST_DESCRIBE_ENUM(ContentType, Gold, Booster, BonusObject, Lives, Bonus, InfinityLives)

/// The booster packages of a level's start.
enum class PackageType { TwoBombs = 0, Rainbow = 1, RainbowAndDynamite = 2 };
BOOST_DESCRIBE_ENUM(PackageType, TwoBombs, Rainbow, RainbowAndDynamite)

/// One item of a package or reward: so many of a kind; `Id` tells which booster package or bonus.
struct PackageContent {
    ContentType Type = ContentType::Gold;
    int Count = 0;
    int Id = 0;
    std::string PackageIcon;
    int Duration = 0; // seconds
};
BOOST_DESCRIBE_STRUCT(PackageContent, (), (Type, Count, Id, PackageIcon, Duration))

} // namespace Tallow
