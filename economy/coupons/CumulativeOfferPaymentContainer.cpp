/*
 * Shows the goods of a full coupon book with their doubled counts, and the countdown of the sale.
 * SetContent builds an item for each thing but the gold, which has its own fixed one;
 * PlayCouponsAnimation then plays the doubling or goes straight to the idle clips. Each update
 * writes the time left until it runs out, when SetTimer swaps the countdown for the expired note.
 */
#include "economy/coupons/CumulativeOfferPaymentContainer.h"

#include "economy/bank/ContentViews.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/helpers/TimeExtensions.h"
#include "platform/core/Waits.h"
#include "platform/scene/Method.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(PaymentItem);
REGISTER_COMPONENT(CumulativeOfferPaymentContainer);
REGISTER_METHOD(CumulativeOfferPaymentContainer, PlayDoubleSizeEffectSound);

void PaymentItem::SetPaymentItem(ContentType type, int count, const std::string& packageIcon) {
    if (image) image->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(packageIcon));
    // The count given is the doubled one: 10 shows as x5 beside x10.
    countText->SetValue(TextOfCount(type, count / 2));
    x2count->SetValue(TextOfCount(type, count));
}

// Coupons must be in place before the first update, which reads its status.
void CumulativeOfferPaymentContainer::OnCreated() { DIContainerShell::BuildUp(*this); }

void CumulativeOfferPaymentContainer::SetContent(const std::vector<PackageContent>& content) {
    // The list is emptied first, so that a later call does not keep the items of the last package;
    // goldItem is not in it and stays.
    for (const auto& item : std::exchange(_items, {})) item->Object().Destroy();
    for (const PackageContent& thing : content) {
        const bool isGold = thing.Type == ContentType::Gold;
        if (!isGold)
            _items.push_back(&EngineExtensions::InstantiateFromResources<PaymentItem>(
                contentRoot.Value.Get(), "Map/UI/Items/PaymentItem"));
        (isGold ? *goldItem : _items.back())->SetPaymentItem(thing.Type, thing.Count, thing.PackageIcon);
    }
}

void CumulativeOfferPaymentContainer::PlayCouponsAnimation(bool showX2Animation) {
    // Ends a doubling still under way, lest its later steps play over the new choice.
    StopRoutines();
    showX2Animation ? Tasks().Run(DoubleTheGoods()) : PlayIdleAnimations();
}

Task<> CumulativeOfferPaymentContainer::DoubleTheGoods() {
    animator->Play("CouponX2Animation");
    co_await Seconds(0.3);
    // With three goods the gold follows after 0.3 + 3 x 0.1 + 0.3 = 0.9 seconds, and the idle
    // clips one second later.
    for (const auto& item : _items) {
        item->Play(true);
        co_await Seconds(0.1);
    }
    co_await Seconds(0.3);
    goldItem->Play(true);
    co_await Seconds(1);
    PlayIdleAnimations();
}

void CumulativeOfferPaymentContainer::PlayIdleAnimations() {
    animator->Play("CouponX2Idle");
    goldItem->Play(false);
    for (const auto& item : _items) item->Play(false);
}

void CumulativeOfferPaymentContainer::SetTimer(bool offerExpired) {
    _offerExpired = offerExpired;
    offerExpiredRoot->SetActive(offerExpired);
    timerRoot->SetActive(!offerExpired);
}

void CumulativeOfferPaymentContainer::DrawLimitTimer() {
    if (_offerExpired || Coupons->Status() == CumulativeOfferStatus::Sleep)
        return; // just bought: it stands still
    // SetTimer keeps this in _offerExpired, so later updates return early until SetTimer(false) is
    // called.
    if (Coupons->TimeLeft() < 1) return SetTimer(true);
    timerLabel->SetValue(TimeExtensions::ToHhMmSs(Coupons->TimeLeft()));
}

void CumulativeOfferPaymentContainer::PlayDoubleSizeEffectSound() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(
        AudioClipNames::CumulativeOfferDoubleSizeEffect);
}

} // namespace Tallow
