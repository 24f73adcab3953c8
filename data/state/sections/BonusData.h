#pragma once
#include "data/BoardTypes.h"
#include "data/BuildingType.h"
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// Which building makes which bonus.
namespace BonusDataHelper {

std::optional<BuildingType> ConvertBonusTypeToBuildingType(BonusType type);
/// None for a building without a bonus.
std::optional<BonusType> ConvertBuildingTypeToBonusType(BuildingType type);
inline bool IsHaveBuildingBonus(BuildingType type) {
    return ConvertBuildingTypeToBonusType(type).has_value();
}

} // namespace BonusDataHelper

/// Bonuses that a building has made and that wait to be picked up.
struct BonusGeneratorData {
    int EndTime = 0;
    int Count = 0;
};
BOOST_DESCRIBE_STRUCT(BonusGeneratorData, (), (EndTime, Count))

/// The player's bonuses and amulets. A building's bonus is kept under the building's number, others under
/// their own.
class BonusData : public UserData<BonusData> {
public:
    const OrderedMap<int, int>& Bonuses() const { return bonuses; }
    const OrderedMap<int, int>& Amulets() const { return amulets; }
    /// Received in this run.
    const std::vector<int>& SessionBonuses() const { return _sessionBonuses; }
    void ClearSessionBonusList() { _sessionBonuses.clear(); }

    /// Also unlocks the building's bonus.
    void AddBonus(BuildingType building, int count);
    void AddBonus(BonusType type, int count) { AddBonus(int(type), count); }
    void AddBonus(int key, int count);
    /// Takes the number of a bonus type, whatever it is kept under.
    void AddBonusWithRealId(int bonusType, int count);
    int GetBonusCount(BonusType type) const;
    /// False, and nothing changes, when there aren't as many.
    bool TryUseBonus(BonusType type, int count);
    bool IsUnlocked(BuildingType building) const { return unlockedBonuses.contains(int(building)); }

    void AddGenerator(BuildingType building, int count, int endTime);
    int GetGeneratorsCount(BuildingType building) const;
    /// -1 for a building that never had one.
    int GetEndTimeFromType(BuildingType building) const;
    void RemoveGenerator(BuildingType building);

    void AddAmulet(int amuletId);
    bool IsHaveAmulet(int amuletId) const { return amulets.contains(amuletId); }

    /// Players from before the hammers get the ones that a new player has.
    void Migrate(int storedVersion, const OrderedMap<BonusType, int>& defaults);
    void Clear(bool oblivion) override;
    void FromJson(std::string_view data) override;

private:
    static int KeyOf(BonusType type);
    void Receive(int sessionId, int key, int count);

    OrderedMap<int, int> unlockedBonuses, bonuses;
    OrderedMap<int, BonusGeneratorData> generators;
    OrderedMap<int, int> amulets;
    std::vector<int> _sessionBonuses;
    BOOST_DESCRIBE_CLASS(BonusData, (), (), (), (unlockedBonuses, bonuses, generators, amulets))
};

} // namespace Tallow
