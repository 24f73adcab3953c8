/*
 * Finds the next home decoration to award, if one is left and the home has room for it. The number
 * of decorations already received is also the index of the next, so that one index reads both the
 * award's info and its upgrade settings.
 */
#include "town/achievements/awards/DecorationAwardProvider.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/DecorationAwardTexts.h"
#include "data/config/packs/DecorationsPerBuildingLevel.h"
#include "data/resources/HomeUpgradeDataContainer.h"
#include "platform/core/Random.h"

namespace Tallow {

std::optional<DecorationAwardData> DecorationAwardProvider::GetData() const {
    const int index = Progress->GetHomeDecorationsGot();
    const auto infos = DataHolder::Instance().TryGetData<DecorationsAwardInfo>();
    if (index >= std::ssize(infos->data) ||
        !AwardIsAvailable(Buildings->GetBuildingLevel(BuildingType::Home), Home->CanUpgradeHome(), index))
        return std::nullopt;
    const UpgradeSettings camera = HomeUpgradeDataContainer::Instance()->GetDecorationsData(index);
    return DecorationAwardData{{BuildingType::Home, index, camera}, infos->data[size_t(index)]};
}

bool DecorationAwardProvider::AwardIsAvailable(int homeLevel, bool isUpgradePending, int index) {
    const auto table = DataHolder::Instance().TryGetData<DecorationsPerBuildingLevel>();
    int room = 0;
    // With counts 2, 1 and 3, home level 2 gives room for 6, but for only 3 while its upgrade is
    // pending, so index 3 has to wait.
    for (int level = 0; level <= homeLevel - isUpgradePending && level < std::ssize(table->Count); ++level)
        room += table->Count[size_t(level)];
    return index < room;
}

std::string DecorationAwardInfoProvider::GetEndCommentText() {
    const auto texts = DataHolder::Instance().TryGetData<DecorationAwardTexts>();
    return texts->EndTexts.at(size_t(Random::Looks().Next(int(texts->EndTexts.size()))));
}

} // namespace Tallow
