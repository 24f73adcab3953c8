#pragma once
#include "data/economy/CumulativeOfferProvider.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"

namespace Tallow {

/// One thing of the coupon book's package, with half of its count and the whole.
class PaymentItem : public Component {
public:
    void SetPaymentItem(ContentType type, int count, const std::string& packageIcon);
    /// The count doubles, or has.
    void Play(bool showX2) { animator->Play(showX2 ? "PaymentItemX2Animation" : "PaymentItemIdle"); }

private:
    Field<Handle<Image>> image{this, "Image", Optional};
    Field<Handle<Text>> countText{this, "CountText"}, x2count{this, "X2Count"};
    Field<Handle<Animator>> animator{this, "Animator"};
};

/// The package of a full coupon book, and the time that is left to buy it.
class CumulativeOfferPaymentContainer : public Component, public IDependent {
public:
    void SetContent(const std::vector<PackageContent>& content);
    /// The goods double one by one, the gold last; or they have.
    void PlayCouponsAnimation(bool showX2Animation);
    void SetTimer(bool offerExpired);
    /// Called by its clip.
    void PlayDoubleSizeEffectSound();

    void OnCreated() override;
    void OnUpdate() override { DrawLimitTimer(); }

private:
    Task<> DoubleTheGoods();
    void PlayIdleAnimations();
    void DrawLimitTimer();

    Field<Handle<Text>> timerLabel{this, "TimerLabel"};
    Field<Handle<SceneObject>> offerExpiredRoot{this, "ExpiredRoot"}, timerRoot{this, "TimerRoot"};
    Field<Handle<SceneObject>> contentRoot{this, "ContentRoot"};
    Field<Handle<PaymentItem>> goldItem{this, "GoldItem"};
    Field<Handle<Animator>> animator{this, "Animator"};
    Dependency<CumulativeOfferProvider> Coupons{this};
    std::vector<Handle<PaymentItem>> _items;
    bool _offerExpired = false;
};

} // namespace Tallow
