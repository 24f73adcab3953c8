#pragma once
#include "data/economy/AdditionalContentProvider.h"
#include "data/economy/PaymentConfig.h"
#include "data/state/UserDataContainer.h"

namespace Tallow {

/// What a package holds now. Windows and the delivery both ask here, so what is shown is what arrives.
class PackageContents : public IDependent {
public:
    /// The savings box holds the coins saved in it.
    static constexpr std::string_view VaultProduct = "kvo.tallowmere.goldensafe";
    /// Its bonus is that of the player's building, as in offers with `UpdateBonusPackage`.
    static constexpr std::string_view CouponsProduct = "kvo.tallowmere.cumulativeoffer";

    /// Without what its product line gives on top.
    std::vector<PackageContent> Of(const Package& package) const;
    int GoldOf(const Package& package) const;

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<AdditionalContentProvider> AdditionalContent{this};
};

} // namespace Tallow
