#pragma once
#include "data/BuildingType.h"
#include "framework/helpers/AssetLoadManager.h"

namespace Tallow {

/// A banner, and the level of its building from which on it may be shown.
struct BannerItem {
    int buildingLevel = 0;
    AssetReference assetReference;
};
BOOST_DESCRIBE_STRUCT(BannerItem, (), (buildingLevel, assetReference))

/// The banners of one building; those of `None` are the default ones.
struct LoaderWithBannerItemData {
    BuildingType ItemType = BuildingType::None;
    std::vector<BannerItem> Images;
};
BOOST_DESCRIBE_STRUCT(LoaderWithBannerItemData, (), (ItemType, Images))

/// The pictures that are shown on the way between the town and a level.
struct LoaderWithBannerModelData {
    std::vector<LoaderWithBannerItemData> Items;

    /// Any that fits the building at that level, or none. An unknown building is logged and gets the default.
    std::optional<AssetReference> GetImageFromSetting(BuildingType type, int buildingLevel) const;
    std::optional<AssetReference> GetDefault() const;
};
BOOST_DESCRIBE_STRUCT(LoaderWithBannerModelData, (), (Items))

} // namespace Tallow
