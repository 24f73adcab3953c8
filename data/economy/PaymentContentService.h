#pragma once
#include "data/economy/GameContentService.h"

namespace Tallow {

/// The building whose level the player is at.
class ICurrentBuilding {
public:
    virtual ~ICurrentBuilding() = default;
    virtual BuildingType GetBuildingType() const = 0;
};

/// What some product lines give on top: bonuses of the building that the player is at.
class AdditionalContentProvider : public IDependent {
public:
    Dependency<ICurrentBuilding> CurrentBuilding{this};

    /// Empty for products of other lines, and at a building without a bonus.
    std::vector<PackageContent> GetAdditionalContentFromPackage(std::string_view productId) const;
    std::vector<PackageContent> BuildAdditionalContent() const;
    static std::string BuildBonusIconName(int bonusId) { return "icon_bonus" + std::to_string(bonusId); }
};

/// Grants what was bought in the store.
class PaymentContentService : public GameContentService {
public:
    Dependency<Tallow::AdditionalContentProvider> AdditionalContentProvider{this};

    /// Grants all items of the product, or nothing at all: false when it has no package. An item that can't
    /// be granted is logged and skipped, so that a redelivery never repeats the others.
    bool DeliverContent(std::string_view productId, const std::string& transactionId, float priceQuantity);

private:
    void ProcessContentItem(const PackageContent& content, const Package& package);
};

} // namespace Tallow
