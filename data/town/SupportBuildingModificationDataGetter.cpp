/*
 * Finds the coin modificator of a building through its support: the worker decides whether there
 * is one, the support's type and level decide which.
 */
#include "data/town/SupportBuildingModificationDataGetter.h"

#include "data/config/DataHolder.h"
#include "platform/core/Text.h"

namespace Tallow {

AwardsModificatorData SupportBuildingsModificatorsContainer::GetAwardsModificatorData(BuildingType support,
                                                                                      int level) {
    const auto config = DataHolder::Instance().TryGetData<SupportBuildingsModificatorsConfig>();
    const auto* levels = config->TryGet(EnumName(support));
    // A negative level turns into a huge size_t and is refused here as well. Level 2 needs at
    // least three entries.
    if (!levels || size_t(level) >= levels->size())
        throw NotFoundError(Format("{0} has no modificator at level {1}", EnumName(support), level));
    return (*levels)[size_t(level)];
}

AwardsModificatorData SupportBuildingModificationDataGetter::Get(BuildingType building) const {
    const auto worker = Workers->GetWorker({building, WorkerType::Support});
    // Checked before the support is looked up, since that lookup throws for a building without
    // one.
    if (!worker || !worker->Active()) return {};
    const auto support = Buildings->GetSupportBuildingDataForBuilding(building);
    return SupportBuildingsModificatorsContainer::GetAwardsModificatorData(support->Type, support->Level);
}

} // namespace Tallow
