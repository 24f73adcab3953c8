/*
 * Compares the player's level with the one configured for a building's bonus, and on exactly that
 * level the query itself also stocks the default bonuses.
 */
#include "match3/session/bonuses/UnlockedBonusesProvider.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/DefaultUserData.h"
#include "data/config/packs/UnlockingBonusesConfig.h"
#include "data/progress/AppModel.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

bool UnlockedBonusesProvider::IsLocked(BuildingType building) {
    auto unlockLevels = DataHolder::Instance().TryGetData<UnlockingBonusesConfig>();
    const int* level = unlockLevels->TryGet(building);
    if (!level) {
        Log().Error(Format("Can't find unlockLevels for type {0}", EnumName(building)));
        return false;
    }
    // Only equality hands anything out: with an unlock level of 8, a first query on level 9 just
    // returns false.
    if (AppModel::Level == *level && !UserDataContainer->bonusesData.IsUnlocked(building))
        SetDefaultBonuses(building);
    return AppModel::Level < *level;
}

void UnlockedBonusesProvider::SetDefaultBonuses(BuildingType building) {
    BonusData& stock = UserDataContainer->bonusesData;
    auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(building);
    // A count above zero ends it, so asking again doesn't pile a second gift on bonuses still
    // held.
    if (!bonus || stock.GetBonusCount(*bonus) > 0) return;
    auto defaults = DataHolder::Instance().TryGetData<DefaultUserData>();
    if (const int* count = defaults->Bonuses.TryGet(*bonus))
        stock.AddBonus(building, *count);
    else
        Log().Error("DefaultUserData config not found");
}

} // namespace Tallow
