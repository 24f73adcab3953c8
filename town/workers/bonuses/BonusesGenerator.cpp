/*
 * Moves the bonuses that wait at a building into the player's own and keeps the records that go
 * with it. It also tells which bonus, icon name and sprite belong to a building; these lookups all
 * go through BonusOf, so they fail alike for a building that has none.
 */
#include "town/workers/bonuses/BonusesGenerator.h"

#include "data/economy/AdditionalContentProvider.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

void BonusesGenerator::PickUpBonuses(BuildingType building) {
    const int count = Get(building);
    if (count == 0) return;
    BonusData& bonuses = UserData->bonusesData;
    // The first pickup after ActivateWorkerForTheFirstTime isn't logged as an achievement. It
    // clears the flag, so the next one is.
    if (!UserData->generalData.IsFirstTimeWorkerActivate())
        Achievements->LogOrderBonusAchivement(building, count);
    UserData->generalData.SetIsFirstTimeWorkerActivate(false);
    AnalyticsData& counters = UserData->analyticsData;
    // This counts pickups, not bonuses: taking 3 at once adds 1 here and passes 3 to AddBonus.
    counters.SetGetBonusesFromGenerator(counters.GetBonusesFromGenerator() + 1);
    // The end time is read while the generator's record still exists; RemoveGenerator comes last.
    Analytics->LogGetBonusFromGeneratorEvent(BonusSpriteGetter::BonusOf(building),
                                             bonuses.GetEndTimeFromType(building));
    bonuses.AddBonus(building, count);
    bonuses.RemoveGenerator(building);
}

BonusType BonusSpriteGetter::BonusOf(BuildingType building) {
    const auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(building);
    if (!bonus) throw ArgumentError(Format("type: {0} has no generator", EnumName(building)));
    return *bonus;
}

std::string BonusSpriteGetter::GetSpriteName(BuildingType building) {
    return AdditionalContentProvider::BuildBonusIconName(int(BonusOf(building)));
}

std::shared_ptr<const Sprite> BonusSpriteGetter::Get(BuildingType building) {
    return SpriteAtlasesContainer::Instance()->GetUiSprite(GetSpriteName(building));
}

} // namespace Tallow
