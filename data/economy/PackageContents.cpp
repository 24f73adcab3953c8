/*
 * Copies the configured content of a package and fills in what depends on the player: the saved
 * coins for the vault product, and the bonus for packages that follow the building. GoldOf sums
 * over this adjusted copy, so it agrees with what Of returns.
 */
#include "data/economy/PackageContents.h"

#include "data/config/DataHolder.h"

namespace Tallow {

static bool FollowsTheBuilding(const Package& package) {
    const auto config = DataHolder::Instance().TryGetData<PaymentConfig>();
    return package.BundleId == PackageContents::CouponsProduct ||
           std::ranges::any_of(config->OfferConfigs, [&](const OfferConfig& offer) {
               return offer.PackageId == package.Id && offer.UpdateBonusPackage;
           });
}

std::vector<PackageContent> PackageContents::Of(const Package& package) const {
    std::vector<PackageContent> content = package.Content;
    const auto gold = std::ranges::find(content, ContentType::Gold, &PackageContent::Type);
    // Replaces the configured count of the first gold item: 100 in the configuration and 250 saved
    // gives 250. A package without a gold item gets none added.
    if (gold != content.end() && package.BundleId == VaultProduct)
        gold->Count = UserData->cashVaultData.CurrentCoinsCount();

    const auto bonus = std::ranges::find(content, ContentType::Bonus, &PackageContent::Type);
    if (bonus == content.end() || !FollowsTheBuilding(package)) return content;
    // If nothing comes back, the configured bonus stays. Otherwise the first entry gives only its
    // id and icon, while count and duration remain those of the package.
    if (const auto own = AdditionalContent->BuildAdditionalContent(); !own.empty()) {
        bonus->Id = own.front().Id;
        bonus->PackageIcon = own.front().PackageIcon;
    }
    return content;
}

int PackageContents::GoldOf(const Package& package) const {
    int gold = 0;
    for (const PackageContent& item : Of(package))
        if (item.Type == ContentType::Gold) gold += item.Count;
    return gold;
}

} // namespace Tallow
