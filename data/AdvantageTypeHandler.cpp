/*
 * Translates between advantages and buildings by searching one small table from either side, so
 * both directions rest on the same pairs. A miss differs by direction: an advantage without a
 * building throws, while a building without an advantage is an ordinary answer.
 */
#include "data/AdvantageTypeHandler.h"

#include "platform/core/Exception.h"
#include "platform/core/Text.h"

namespace Tallow::AdvantageTypeHandler {

using QuillEngine::AdvantageType;

// Each advantage and each building stands here once. The searches stop at the first match, so a
// second entry for either would break the way back.
static constexpr std::pair<AdvantageType, BuildingType> Amulets[] = {
    {AdvantageType::Pumpkin, BuildingType::Gardenbed},
    {AdvantageType::Peacock, BuildingType::PoultryYard},
    {AdvantageType::Deer, BuildingType::Livestock},
    {AdvantageType::Hawk, BuildingType::Mill},
    {AdvantageType::Sakura, BuildingType::Fruitgarden},
    {AdvantageType::KitchenAdvantage, BuildingType::Kitchen},
    {AdvantageType::ApiaryAdvantage, BuildingType::Apiary}};

BuildingType ToBuildingType(AdvantageType advantage) {
    for (const auto& [brought, building] : Amulets)
        if (brought == advantage) return building;
    throw NotFoundError(Format("not found map from : {0}", int(advantage)));
}

std::optional<AdvantageType> ToAdvantageType(BuildingType building) {
    for (const auto& [advantage, owner] : Amulets)
        if (owner == building) return advantage;
    return {};
}

} // namespace Tallow::AdvantageTypeHandler
