#pragma once
#include "data/economy/CumulativeOfferProvider.h"
#include "economy/coupons/CumulativeOfferProgressBar.h"
#include "economy/filling/FillingOfferIconView.h"
#include "economy/icons/CountableMapItem.h"

namespace Tallow {

/// The one or two coupons that fly into the icon of the book.
class AddCouponMap : public CountableMapItem {
public:
    void SetCount(int count) override;
    /// Called by its clip.
    void PlayAddCouponsSound();

private:
    Field<Handle<SceneObject>> secondCouponsImage{this, "SecondCoupon"};
    bool _isOneTicket = true;
};

/// The coupon book in the HUD: a bar while it fills, then the time that is left to buy.
class CumulativeOfferIconView : public FillingOfferIconView {
public:
    void Init(IconTypes type, const OfferViewData* data) override;
    void UpdateIconView();
    /// Shows the coupons that were won since the icon was last seen. It ends early when the icon goes.
    Task<> PlayCouponsAnimations(std::stop_token token);

private:
    FillingOfferProvider& Offer() const override { return *Coupons; }
    bool IsOfferRunning() const override;
    void OpenWindow() override { OpenWindowCommand->Execute<CumulativeOfferIntroWindowModel>(); }
    void DrawLimitTimer();

    Field<Handle<CumulativeOfferProgressBar>> progressBar{this, "ProgressBar"};
    Field<Handle<Text>> timerLabel{this, "TimerLabel"};
    Field<Handle<Image>> backgroundImage{this, "Image"};
    Dependency<CumulativeOfferProvider> Coupons{this};
    Dependency<TimerManager> Timers{this};
    Subscription _ticks;
};

} // namespace Tallow
