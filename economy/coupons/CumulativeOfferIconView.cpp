/*
 * Draws the HUD icon of the coupon offer from the provider's status. UpdateIconView switches
 * between the filling bar and the sale timer, which is then redrawn on each second tick; when the
 * time is over, DrawLimitTimer hands the offer to the controller and the icon leaves.
 * PlayCouponsAnimations moves the bar from the cashed count to the current one and stores that as
 * cashed.
 */
#include "economy/coupons/CumulativeOfferIconView.h"

#include "economy/coupons/CumulativeOfferController.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/TimeExtensions.h"
#include "platform/core/Waits.h"
#include "platform/scene/Method.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(AddCouponMap);
REGISTER_METHOD(AddCouponMap, PlayAddCouponsSound);
REGISTER_COMPONENT(CumulativeOfferIconView);

void AddCouponMap::SetCount(int count) {
    CountableMapItem::SetCount(count);
    // Zero or one is a single ticket; two or more show both pictures and choose the other sound.
    _isOneTicket = count < 2;
    secondCouponsImage->SetActive(!_isOneTicket);
}

void AddCouponMap::PlayAddCouponsSound() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(
        _isOneTicket ? AudioClipNames::CumulativeOfferOneTicketFly
                     : AudioClipNames::CumulativeOfferTwoTicketsFly);
}

void CumulativeOfferIconView::Init(IconTypes type, const OfferViewData* data) {
    FillingOfferIconView::Init(type, data);
    UpdateIconView();
}

bool CumulativeOfferIconView::IsOfferRunning() const {
    return Coupons->Status() != CumulativeOfferStatus::Sleep &&
           Coupons->Status() != CumulativeOfferStatus::Expired;
}

void CumulativeOfferIconView::UpdateIconView() {
    const bool isOnSale = Coupons->Status() == CumulativeOfferStatus::Complete;
    backgroundImage->SetSprite(
        SpriteAtlasesContainer::Instance()->GetUiSprite(Format("cumulative_icon_{0}", int(isOnSale))));
    progressBar->Object().SetActive(!isOnSale);
    // The bar shows the cashed count, not the current one, so that PlayCouponsAnimations can still
    // show the gain.
    if (!isOnSale)
        return progressBar->SetValue(Coupons->Saved().CashedCouponsCount(), Coupons->CouponsCount());
    timerLabel->SetValue(TimeExtensions::ToHhMmSs(std::max(Coupons->TimeLeft(), 0)));
    _ticks = Timers->OnSecondTick.Subscribe(Bind(this, &CumulativeOfferIconView::DrawLimitTimer));
}

void CumulativeOfferIconView::DrawLimitTimer() {
    if (Coupons->Status() == CumulativeOfferStatus::Complete)
        return timerLabel->SetValue(TimeExtensions::ToHhMmSs(std::max(Coupons->TimeLeft(), 0)));
    if (Coupons->Status() != CumulativeOfferStatus::Expired)
        return; // it was bought, and goes after its coins
    // The controller runs the waiting, so it does not depend on this icon, which leaves right
    // after.
    if (auto* controller = DIContainerShell::GetControllerByBaseType<CumulativeOfferController>())
        controller->TryFinishOffer();
    Leave();
}

Task<> CumulativeOfferIconView::PlayCouponsAnimations(std::stop_token token) {
    const Handle<CumulativeOfferIconView> self = this;
    // With 2 cashed and 4 current, a gain of 2 flies in and the bar runs from 2 to 4. Both are
    // read before the wait, so a coupon won during it is left for the next call.
    const int before = Coupons->Saved().CashedCouponsCount(), now = Coupons->Saved().CurrentCouponsCount();
    if (before == now) co_return;
    co_await Seconds(1, token);
    // The icon may be gone after the wait, and then no member may be touched; the cashed count
    // stays as it was.
    if (!self) co_return;
    ShowGain("Map/UI/AddCouponMap", now - before);
    progressBar->SetAnimateValue(before, now, Coupons->CouponsCount(), false);
    Coupons->Saved().SetCashedCouponsCount(now);
    co_await Seconds(2, token);
}

} // namespace Tallow
