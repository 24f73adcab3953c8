#pragma once
#include "economy/bank/BankItemViews.h"
#include "economy/offers/OfferService.h"

namespace Tallow {

/// One of the bank's two strips. It keeps its tiles from one opening to the next; the short selection goes
/// by how much the player is used to spending.
class IItemViewsContainer : public Component, public IDependent {
public:
    /// `delay` is the time between two tiles popping up.
    virtual void Draw(BankState state, const std::vector<Package>& packages, float delay) = 0;
    int GetCurrentWidth() const { return int(RectTransform::Of(Object()).Size().x); }

    void OnCreated() override { DIContainerShell::BuildUp(*this); }

protected:
    /// 0 to 2, whatever a saved state says.
    size_t PaymentTier() const { return size_t(std::clamp(UserData->analyticsData.PaymentTir(), 0, 2)); }

private:
    Dependency<UserDataContainer> UserData{this};
};

/// The big packs, behind the start bundle while that runs.
class BigItemsViewContainer : public IItemViewsContainer {
public:
    static constexpr float DefaultHeight = 870, TileWidth = 462;

    /// Whether the packages to come are those of the discount.
    void SetDiscount(bool isDiscount);
    void Draw(BankState state, const std::vector<Package>& packages, float delay) override;
    void DestroyOfferView();

private:
    std::vector<Package> Selection(const std::vector<Package>& packages, bool hasOffer) const;

    Dependency<OfferService> Offers{this};
    Handle<OfferBankItemView> _offerView;
    std::vector<Handle<BankBigItemView>> _views;
    bool _isDiscountBank = false;
};

/// The packs of gold alone, in two rows.
class NormalItemsViewContainer : public IItemViewsContainer {
public:
    static constexpr float DefaultHeight = 828, SmallWidth = 668, BigWidth = 1002;

    void Draw(BankState state, const std::vector<Package>& packages, float delay) override;

private:
    std::vector<Handle<BankItemView>> _views;
};

} // namespace Tallow
