/*
 * Builds an offer's block inside another view. BankOfferContainer asks the offer for a resource
 * path, creates the block from it and hands over the data and the buy callback. The start bundle's
 * block then fills its items, price and button and starts its timer, which redraws itself every
 * second.
 */
#include "economy/windows/BankOfferContainer.h"

#include "framework/core/ServerTime.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"

namespace Tallow {

REGISTER_COMPONENT(OfferTimerComponent);
REGISTER_COMPONENT(StartBundleOfferItem);
REGISTER_COMPONENT(WindowOfferItem);
REGISTER_COMPONENT(StartBundleBankContainer);
REGISTER_COMPONENT(BankOfferContainer);

void OfferTimerComponent::Initialize(int timeToEnd, int switchToRedTime) {
    // Must come first, as `Timers` is used below.
    DIContainerShell::BuildUp(*this);
    _timeToEnd = timeToEnd;
    _switchToRedTime = switchToRedTime;
    // Draws at once, so the label does not wait for the first tick.
    Draw();
    _ticks = Timers->OnSecondTick.Subscribe(Bind(this, &OfferTimerComponent::Draw));
}

void OfferTimerComponent::Draw() {
    // Past the end the difference is negative, so the label stays at zero. With a switch time of
    // 3600, 3601 seconds left are blue and 3600 are red.
    const int left = std::max(_timeToEnd - ServerTime::ToUnixTimeSeconds(), 0);
    _blueBackground->SetActive(left > _switchToRedTime);
    _redBackground->SetActive(left <= _switchToRedTime);
    _timerLabel->SetValue(TimeExtensions::ToTimerString(left));
}

void StartBundleOfferItem::Init(int count, std::string_view icon) {
    _icon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(icon));
    _content->SetValue(MonetizationExtensions::CountToBankView(count));
}

void WindowOfferItem::Initialize(int count, std::string_view icon, bool isLeft) {
    _oldPriceContainer->PutIntoRootAndReset(isLeft ? *_leftRoot : *_rightRoot);
    Init(count, icon);
}

void StartBundleBankContainer::Initialize(const OfferWindowModelData& data, BuyOffer buyOffer) {
    constexpr int LastHour = 3600;
    // The base resolves the dependencies, so it must run before `UserData` and `Currencies` are
    // used.
    BaseBankOfferItemView::Initialize(data, buyOffer);
    // The view's slots set the number: further contents are not shown, and fewer contents than
    // slots make at() throw.
    for (size_t i = 0; i < _items->size(); ++i)
        (*_items)[i]->Init(data.OfferContent.at(i).Count, data.OfferContent.at(i).PackageIcon);
    _saleLabel->SetValue(Format(LocalizationExtensions::Localize("offer_sale_label"), data.Sale));
    _priceLabel->SetValue(MonetizationExtensions::ConvertToPrice(data.Price, data.CurrencyCode, *Currencies));
    // Copies the callback and the id, since the click comes long after `data` may be gone.
    _button->AddListener([buyOffer, offerId = data.OfferId] { buyOffer(offerId); });
    // Counts each time the block is built, not each time the player looks at it.
    UserData->offers.SetCountShowStartBundle(UserData->offers.CountShowStartBundle() + 1);
    _offerTimer->Initialize(data.EndTime, LastHour);
}

void BankOfferContainer::Initialize(const AbstractOffer* offer,
                                    BaseBankOfferItemView::BuyOffer buyOfferHandler) {
    // Removes the block of an earlier call, so the container never holds two.
    Hide();
    // No offer and an offer without a path are treated alike: the container is switched off and
    // stays empty.
    const std::string path = offer ? offer->GetBankOfferContainerPath() : "";
    Object().SetActive(!path.empty());
    if (path.empty()) return;
    _itemView = &EngineExtensions::InstantiateFromResources<BaseBankOfferItemView>(&Object(), path);
    _itemView->Initialize(offer->GetOfferData(), std::move(buyOfferHandler));
    _itemView->ButtonComponent().DisableCircle();
}

// Destroys the block but leaves the container's own active state alone; without a block it does
// nothing.
void BankOfferContainer::Hide() {
    if (_itemView) _itemView->Object().Destroy();
}

} // namespace Tallow
