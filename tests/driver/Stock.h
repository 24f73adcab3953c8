/*
 * Takes a snapshot of what the player owns as one ordered map, so that a script can compare the
 * stock before and after a step.
 */
#pragma once
#include "data/state/UserDataContainer.h"
#include "tests/driver/Driver.h"

namespace Tallow {

/// The player's gold, boosters and bonuses, by their names.
inline OrderedMap<std::string, int> CountStock() {
    const UserDataContainer& player = Driver::Player();
    OrderedMap<std::string, int> stock{{EnumName(ContentType::Gold), Driver::Gold()}};
    // Types with a count of 0 get an entry too, so two snapshots have the same keys.
    for (PackageType type : EnumValues<PackageType>())
        stock[EnumName(type)] = player.boostersData.GetCountPackages(type);
    for (BonusType type : EnumValues<BonusType>())
        stock[EnumName(type)] = player.bonusesData.GetBonusCount(type);
    return stock;
}

} // namespace Tallow
