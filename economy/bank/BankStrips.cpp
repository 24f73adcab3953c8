/*
 * Lays out the bank's two strips, choosing which packages to show and reusing tiles between draws.
 * The big strip puts the start bundle first while that offer is active and fills up with packs;
 * the other strip holds gold alone and times its tiles to follow the big ones. In the small state
 * the payment tier picks places from the full list, in the big state the whole list is shown.
 * SetDiscount has to come before Draw, since it decides which kind of tile Draw makes.
 */
#include "economy/bank/BankStrips.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(BigItemsViewContainer);
REGISTER_COMPONENT(NormalItemsViewContainer);

namespace {

// The short selection of each payment tier, as places in the whole list.
constexpr size_t BigSelection[][2] = {{0, 1}, {1, 3}, {4, 5}};
// The last row names place 5 twice: its fourth tile is the one that shows the plate in place of
// its normal view.
constexpr size_t NormalSelection[][4] = {{0, 1, 2, 3}, {1, 2, 3, 5}, {3, 4, 5, 5}};

std::vector<Package> PackagesAt(std::span<const size_t> places, const std::vector<Package>& packages) {
    std::vector<Package> chosen;
    // Throws when the list is shorter than a place asks for; place 5 needs six packages.
    for (size_t place : places) chosen.push_back(packages.at(place));
    return chosen;
}

/// Makes those that are missing, and hides the spare ones.
template <class Tile>
void ProvideTiles(std::vector<Handle<Tile>>& tiles, size_t count, SceneObject& strip, const char* path) {
    while (tiles.size() < count)
        tiles.push_back(&EngineExtensions::InstantiateFromResources<Tile>(&strip, path));
    // Going from six tiles to four hides the last two and keeps them for the next full list.
    for (size_t i = count; i < tiles.size(); ++i) tiles[i]->Object().SetActive(false);
}

} // namespace

void BigItemsViewContainer::SetDiscount(bool isDiscount) {
    if (std::exchange(_isDiscountBank, isDiscount) == isDiscount) return;
    // The two kinds of tile come from different prefabs, so a change throws the old ones away and
    // Draw makes new ones.
    for (const auto& view : std::exchange(_views, {})) view->Object().Destroy();
}

std::vector<Package> BigItemsViewContainer::Selection(const std::vector<Package>& packages,
                                                      bool hasOffer) const {
    std::vector<Package> chosen = packages;
    if (_isDiscountBank)
        std::erase_if(chosen, [](const Package& package) {
            return package.Id != DiscountBankItemView::SmallPackageId &&
                   package.Id != DiscountBankItemView::LargePackageId;
        });
    // The offer's tile takes one of the two places, leaving room for the first pack only, whatever
    // the tier. Without it, tier 1 shows places 1 and 3.
    if (hasOffer) return {chosen.at(0)};
    return _isDiscountBank ? chosen : PackagesAt(BigSelection[PaymentTier()], packages);
}

void BigItemsViewContainer::Draw(BankState state, const std::vector<Package>& packages, float delay) {
    // Serves as place, as factor for the delay and at last as the number of tiles. The offer and
    // one pack start at 0 and 1 delays and make the strip 2 * 462 = 924 wide.
    int index = 0;
    const auto show = [&](BaseBigItemView& view, const Package& package) {
        view.SetData(package, index);
        view.PlayShowAnimation(float(index++) * delay);
    };

    const bool hasOffer = bool(Offers->GetActiveOfferById(OfferService::StartBundleOfferId));
    if (hasOffer) {
        if (!_offerView)
            _offerView = &EngineExtensions::InstantiateFromResources<OfferBankItemView>(
                &Object(), "Map/UI/Items/OfferBankItem");
        _offerView->Object().SetSiblingIndex(0);
        show(*_offerView, Offers->GetOfferPackageFromId(OfferService::StartBundleOfferId));
    } else {
        DestroyOfferView();
    }

    const std::vector<Package> shown = state == BankState::Big ? packages : Selection(packages, hasOffer);
    ProvideTiles(_views, shown.size(), Object(),
                 _isDiscountBank ? "Map/UI/Items/DiscountBankItemView" : "Map/UI/Items/BankBigItemView");
    for (size_t i = 0; i < shown.size(); ++i) show(*_views[i], shown[i]);
    RectTransform::Of(Object()).SetSize({float(index) * TileWidth, DefaultHeight});
}

void BigItemsViewContainer::DestroyOfferView() {
    if (_offerView) _offerView->Object().Destroy();
}

void NormalItemsViewContainer::Draw(BankState state, const std::vector<Package>& packages, float delay) {
    const bool isBig = state == BankState::Big;
    // How many big tiles are taken to pop up first. It is a fixed figure, not asked of the other
    // strip, so it must be changed along with the number of packs there.
    const size_t tilesBefore = isBig ? 6 : 2;
    const std::vector<Package> shown =
        isBig ? packages : PackagesAt(NormalSelection[PaymentTier()], packages);
    ProvideTiles(_views, shown.size(), Object(), "Map/UI/Items/BankItemView");
    for (size_t i = 0; i < shown.size(); ++i) {
        _views[i]->Init(shown[i], !isBig && i + 1 == shown.size());
        _views[i]->PlayShowAnimation(float(tilesBefore + i) * delay);
    }
    RectTransform::Of(Object()).SetSize({isBig ? BigWidth : SmallWidth, DefaultHeight});
}

} // namespace Tallow
