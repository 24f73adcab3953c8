/*
 * Turns a product id into a number of bonuses, then builds one bonus item for the current building
 * and puts that number in. Either step may end in an empty list.
 */
#include "data/economy/AdditionalContentProvider.h"

#include "data/state/sections/BonusData.h"

namespace Tallow {

namespace {

constexpr std::string_view ProductLines[] = {"kvo.tallowmere.pack", "kvo.tallowmere.superpack"};
constexpr int UsualCount = 3;
constexpr std::pair<std::string_view, int> CountByNumber[] = {{"4", 6}, {"5", 7}, {"6", 13}};

/// How many bonuses a product gives on top; none for products of other lines.
std::optional<int> AdditionalCount(std::string_view productId) {
    for (std::string_view line : ProductLines) {
        if (!productId.starts_with(line)) continue;
        // The rest after the prefix must match in full: a "pack" id ending in "5" gives 7, a
        // "superpack" one ending in "6" gives 13, while "1" isn't listed and gets the usual 3.
        for (auto [number, count] : CountByNumber)
            if (productId.substr(line.size()) == number) return count;
        return UsualCount;
    }
    return {};
}

} // namespace

std::vector<PackageContent> AdditionalContentProvider::BuildAdditionalContent() const {
    auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(CurrentBuilding->GetBuildingType());
    if (!bonus) return {};
    return {{ContentType::Bonus, 1, int(*bonus), BuildBonusIconName(int(*bonus))}};
}

std::vector<PackageContent>
AdditionalContentProvider::GetAdditionalContentFromPackage(std::string_view productId) const {
    auto count = AdditionalCount(productId);
    if (!count) return {};
    auto content = BuildAdditionalContent();
    // Replaces the count of 1 that BuildAdditionalContent puts in.
    for (PackageContent& item : content) item.Count = *count;
    return content;
}

} // namespace Tallow
