/*
 * Counts the player's bonuses, generators and amulets. A bonus that belongs to a building is
 * counted under the building's number and the others under their own, so `KeyOf` stands between a
 * `BonusType` and the `bonuses` map. Gifts go through `Receive`, which limits the sum, and
 * spending through `TryUseBonus`, which changes nothing when it fails.
 */
#include "data/state/sections/BonusData.h"

#include "data/state/sections/Counts.h"
#include "platform/core/Numbers.h"

namespace Tallow {
namespace {

constexpr std::pair<BonusType, BuildingType> BuildingBonuses[] = {
    {BonusType::Basket, BuildingType::Gardenbed},   {BonusType::Rooster, BuildingType::PoultryYard},
    {BonusType::Broom, BuildingType::Livestock},    {BonusType::Tractor, BuildingType::Mill},
    {BonusType::Racoon, BuildingType::Fruitgarden}, {BonusType::OvenGlove, BuildingType::Kitchen},
    {BonusType::Beehive, BuildingType::Apiary},
};
constexpr int FirstOwnBonus = 100; // bonuses from here on belong to no building

} // namespace

std::optional<BuildingType> BonusDataHelper::ConvertBonusTypeToBuildingType(BonusType type) {
    for (auto [bonus, building] : BuildingBonuses)
        if (bonus == type) return building;
    return {};
}

std::optional<BonusType> BonusDataHelper::ConvertBuildingTypeToBonusType(BuildingType type) {
    for (auto [bonus, building] : BuildingBonuses)
        if (building == type) return bonus;
    return {};
}

// `Tractor` gives the number of `Mill`, type 100 gives 100, and a lower type without a building
// throws.
int BonusData::KeyOf(BonusType type) {
    if (auto building = BonusDataHelper::ConvertBonusTypeToBuildingType(type)) return int(*building);
    if (int(type) < FirstOwnBonus) throw ArgumentError("incorrect bonus type");
    return int(type);
}

// `sessionId` is apart from `key` because the number remembered for the session can differ from
// the one counted under.
void BonusData::Receive(int sessionId, int key, int count) {
    Remember(_sessionBonuses, sessionId);
    bonuses[key] = LimitedSum(CountOf(bonuses, key), count);
    Invalidate();
}

void BonusData::AddBonus(int key, int count) { Receive(key, key, count); }

void BonusData::AddBonus(BuildingType building, int count) {
    unlockedBonuses.TryAdd(int(building), 1);
    AddBonus(int(building), count);
}

// Takes the bonus's own number: a `Tractor` is remembered as `Tractor` but counted under `Mill`.
void BonusData::AddBonusWithRealId(int bonusType, int count) {
    auto building = BonusDataHelper::ConvertBonusTypeToBuildingType(BonusType(bonusType));
    Receive(bonusType, building ? int(*building) : bonusType, count);
}

int BonusData::GetBonusCount(BonusType type) const { return CountOf(bonuses, KeyOf(type)); }

bool BonusData::TryUseBonus(BonusType type, int count) {
    if (!TryTake(bonuses, KeyOf(type), count)) return false;
    Invalidate();
    return true;
}

// Counts add up but the end time is replaced: 2 generators and 1 more make 3, all with the new end
// time.
void BonusData::AddGenerator(BuildingType building, int count, int endTime) {
    BonusGeneratorData& generator = generators[int(building)];
    generator.Count = LimitedSum(generator.Count, count);
    Store(generator.EndTime, endTime);
}

int BonusData::GetGeneratorsCount(BuildingType building) const {
    const BonusGeneratorData* generator = generators.TryGet(int(building));
    return generator ? generator->Count : 0;
}

int BonusData::GetEndTimeFromType(BuildingType building) const {
    const BonusGeneratorData* generator = generators.TryGet(int(building));
    return generator ? generator->EndTime : -1;
}

// Only the count goes to 0; the entry stays, so `GetEndTimeFromType` still gives its end time and
// not -1.
void BonusData::RemoveGenerator(BuildingType building) {
    if (BonusGeneratorData* generator = generators.TryGet(int(building))) Store(generator->Count, 0);
}

void BonusData::AddAmulet(int amuletId) {
    if (amulets.TryAdd(amuletId, amuletId)) Invalidate();
}

void BonusData::Migrate(int storedVersion, const OrderedMap<BonusType, int>& defaults) {
    if (storedVersion > 7) return;
    // A player with none of a hammer gets the default count; one who has 2 keeps 2.
    for (BonusType hammer : {BonusType::Hammer, BonusType::Sledgehammer})
        if (const int* count = defaults.TryGet(hammer); count && GetBonusCount(hammer) == 0)
            AddBonus(hammer, *count);
    Invalidate();
}

void BonusData::Clear(bool) {
    // Copied before `Reset`, so that unlocked bonuses outlast clearing, whatever the flag says.
    auto unlocked = unlockedBonuses;
    Reset();
    Store(unlockedBonuses, unlocked);
}

void BonusData::FromJson(std::string_view data) {
    UserData::FromJson(data);
    // A stored count of -4 becomes 0, so later gifts add to 0 and not to a debt.
    for (auto& [key, count] : bonuses) count = std::max(count, 0);
    for (auto& [building, generator] : generators) generator.Count = std::max(generator.Count, 0);
}

} // namespace Tallow
