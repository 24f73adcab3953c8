/*
 * Picks a banner for a building by chance among those its level has reached, and falls back to the
 * entry of `None` only when the building has no entry at all.
 */
#include "data/config/settings/LoaderWithBannerModelData.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/core/Random.h"

namespace Tallow {

std::optional<AssetReference> LoaderWithBannerModelData::GetImageFromSetting(BuildingType type,
                                                                             int buildingLevel) const {
    const auto item = std::ranges::find(Items, type, &LoaderWithBannerItemData::ItemType);
    if (item == Items.end()) {
        Log().Error(Format("Can't find image for building type {0}", EnumName(type)));
        return GetDefault();
    }
    // A copy, as the filter erases from it: with images from levels 1, 3 and 5, level 4 leaves the
    // first two. If none is left, the result is empty and not the default.
    auto reached = item->Images;
    std::erase_if(reached, [&](const BannerItem& image) { return image.buildingLevel > buildingLevel; });
    if (reached.empty()) return std::nullopt;
    return reached[Random::Looks().Next(int(reached.size()))].assetReference;
}

std::optional<AssetReference> LoaderWithBannerModelData::GetDefault() const {
    const auto item = std::ranges::find(Items, BuildingType::None, &LoaderWithBannerItemData::ItemType);
    if (item == Items.end() || item->Images.empty()) return std::nullopt;
    return item->Images.front().assetReference;
}

} // namespace Tallow
