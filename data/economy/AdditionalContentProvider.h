#pragma once
#include "data/BuildingType.h"
#include "data/economy/PackageContent.h"
#include "framework/container/Dependency.h"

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

} // namespace Tallow
