/*
 * Fills the tiles of the bank from packages and reports taps on them. Each kind of tile goes
 * through SetPackage, which stores the package and sets price and gold, and then adds its own
 * picture, goods or plate from the stored copy; an override therefore calls its base first. A tap
 * on the price buys nothing here: it is published as an event, and the listener decides what
 * follows. Tiles are filled again for other packages, so whatever one package switched on must be
 * set anew for the next.
 */
#include "economy/bank/BankItemViews.h"

#include "framework/helpers/EngineExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(BankItemView);
REGISTER_COMPONENT(BankBigItemView);
REGISTER_COMPONENT(DiscountContainer);
REGISTER_COMPONENT(DiscountBankItemView);
REGISTER_COMPONENT(OfferBankItemView);

void IBankView::OnCreated() {
    DIContainerShell::BuildUp(*this);
    buyButton->AddListener(Bind(this, &IBankView::BuyButtonListener));
}

void IBankView::SetPackage(const Package& shown) {
    package = shown;
    // A strip hides its spare tiles, so one that is used again has to be switched back on.
    Object().SetActive(true);
    price->SetValue(PriceOf(package.BundleId));
    goldCount->SetValue(MonetizationExtensions::CountToBankView(Contents->GoldOf(package)));
    // The circle may be left from the package shown before. Whoever redraws during a purchase must
    // turn it on again afterwards.
    DisableCircle();
}

std::string IBankView::PriceOf(const std::string& bundleId) const {
    return MonetizationExtensions::ConvertToPrice(Payments->GetPriceQuantity(bundleId),
                                                  Payments->GetCurrencyCode(bundleId), *Currencies);
}

void IBankView::BuyButtonListener() {
    Log().Info("BuyButtonListener CurrentBundleId: " + package.BundleId);
    EventsBus::Publish(ClickBankItemEvent{package.BundleId, this, Object().Position()});
}

// The earlier run is cleared first, so that a redraw in the middle of a delay doesn't leave two
// runs working on one animator.
void IBankView::PlayShowAnimation(float delay) {
    _appearance.Clear();
    _appearance.Run(ShowItemWithAnimation(delay));
}

// The default state is set at once and holds through the delay; a delay of zero waits for the next
// late update alone.
Task<> IBankView::ShowItemWithAnimation(float delay) {
    _animator->Play("DefaultItemState");
    co_await NextLateUpdate();
    if (delay > 0) co_await Seconds(delay);
    _animator->Play("ItemAppear");
}

void BankItemView::Init(const Package& shown, bool isLast) {
    SetPackage(shown);
    _lastItem = isLast;
    _normalView->SetActive(!isLast);
    _endPlateView->SetActive(isLast);
    _icon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(package.Icon));
}

// Only the last tile of the short selection answers a tap on its body; on the others it does
// nothing.
void BankItemView::OnPointerClick(const PointerEvent&) {
    if (_lastItem) EventsBus::Publish(ChangeBankStateEvent{BankState::Big});
}

void BaseBigItemView::SetData(const Package& shown, int) {
    SetPackage(shown);
    _title->UpdateKey(package.Name);
}

// When a package is both best value and most popular, the plate says best value. With neither, the
// plate is hidden and its text doesn't matter.
void BankBigItemView::SetData(const Package& shown, int index) {
    BaseBigItemView::SetData(shown, index);
    ShowIcon();
    _contentContainer->Draw(Goods(), index);
    _additionalRoot->SetActive(package.bestValue || package.mostPopular);
    _additionalText->UpdateKey(package.bestValue ? "bank_best_value_plate" : "bank_most_popular_plate");
}

// Every picture needs an entry in the offsets; without one this throws before the sprite is
// changed.
void BankBigItemView::ShowIcon() {
    const auto offset = std::ranges::find(*_iconOffsets, package.Icon, &BigIconOffset::Icon);
    if (offset == _iconOffsets->end())
        throw NotFoundError("not found offset setting from icon : " + package.Icon);
    _icon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(package.Icon));
    _icon->Rectangle().SetPosition({0, offset->OffsetY});
    // Compares the effects and not the entries, so an effect shared by several pictures stays on,
    // whichever entry comes last.
    for (const BigIconOffset& each : *_iconOffsets)
        if (each.ItemEffect) each.ItemEffect->SetActive(each.ItemEffect == offset->ItemEffect);
}

std::vector<PackageContent> BankBigItemView::Goods() const {
    constexpr std::string_view WithASurprise[] = {"kvo.tallowmere.pack1", "kvo.tallowmere.pack2",
                                                  "kvo.tallowmere.superpack1", "kvo.tallowmere.superpack2"};
    // The four listed products show just their own goods; for any other, the additional content
    // follows after them.
    std::vector<PackageContent> goods = GoodsOf(Contents->Of(package));
    if (!std::ranges::count(WithASurprise, package.BundleId))
        std::ranges::copy(AdditionalContent->GetAdditionalContentFromPackage(package.BundleId),
                          std::back_inserter(goods));
    return goods;
}

void DiscountContainer::SetValue(int percent) {
    _discountValueLabel->SetValue(Format(LocalizationExtensions::Localize("offer_sale_label"), percent));
}

void DiscountBankItemView::SetData(const Package& shown, int index) {
    BankBigItemView::SetData(shown, index);
    const PaymentConfig& shop = Payments->PaymentConfig();
    // The package must stand in the config's discount list, which supplies the plate's type, its
    // value and the package for the old price.
    const auto discount = std::ranges::find(shop.FirstDiscountBankItems, package.Id, &DiscountId::PackageId);
    if (discount == shop.FirstDiscountBankItems.end())
        throw NotFoundError(Format("not found config from item : {0}", package.Id));

    // Both cases set sprite, material and effect outright, since the tile may have shown the other
    // package before.
    const bool standsOut = package.Id == LargePackageId;
    buyButton->Object().Get<Image>()->SetSprite(
        SpriteAtlasesContainer::Instance()->GetUiSprite(standsOut ? "btn_big_purple" : "btn_big_yellow"));
    price->SetMaterial(standsOut ? *_purplePriceMaterial : *_yellowPriceMaterial);
    if (_buttonEffect) _buttonEffect->SetActive(standsOut);
    ShowPlate(*discount);
    _oldPriceLabel->SetValue(PriceOf(shop.GetPackageById(discount->DependedPackageId).BundleId));
}

// A plate of the right type is kept and only gets a new value. Otherwise it is destroyed and made
// again, which relies on the handle reading as empty once its object is destroyed.
void DiscountBankItemView::ShowPlate(const DiscountId& discount) {
    if (_container && _container->Type() != discount.Type) _container->Object().Destroy();
    if (!_container)
        _container = &EngineExtensions::InstantiateFromResources<DiscountContainer>(
            *_discountRoot,
            Format("Map/UI/Items/DiscountContainers/{0}DiscountContainer", EnumName(discount.Type)));
    _container->SetValue(discount.DiscountValue);
}

void OfferBankItemView::SetData(const Package& shown, int index) {
    BaseBigItemView::SetData(shown, index);
    // Replaces the text that SetPackage has just written with the plain number.
    goldCount->SetValue(std::to_string(Contents->GoldOf(package)));
    FillSlots(*_items, GoodsOf(Contents->Of(package)));
}

} // namespace Tallow
