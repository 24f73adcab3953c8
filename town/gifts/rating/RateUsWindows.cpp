/*
 * Runs the two windows of the rating flow: the question about stars and the offer of gold for
 * feedback. Both pass the answer to a delegate first and hide afterwards, because the flow waits
 * for the close and then reads what the delegate has stored. In the star window, _clicked lets a
 * single tap through, and Tasks() holds either the idle wave of glows or the lighting of the
 * chosen stars.
 */
#include "town/gifts/rating/RateUsWindows.h"

namespace Tallow {

REGISTER_COMPONENT(ItemStarView);
REGISTER_COMPONENT(RateUsEstimateWindowView);
REGISTER_COMPONENT(RateUsRewardWindowView);

void RateUsEstimateWindowModel::Init() {
    BaseWindowModelWithData::Init();
    viewData = {Bind(this, &RateUsEstimateWindowModel::OnRateUsListener), modelData.OnHideWindow};
}

void RateUsEstimateWindowModel::OnRateUsListener(int stars) {
    Log().Info(Format("OnRateUsListener value: {0}", stars));
    modelData.OnStarClicked(stars);
}

void RateUsEstimateWindowView::OnAwake() {
    OverrideCloseButtonHandler(Bind(this, &RateUsEstimateWindowView::CloseListener));
    // The index is captured by value, and the subscriptions are kept in a member so that they last
    // beyond this method.
    for (size_t i = 0; i < _stars->size(); ++i)
        _starClicks.push_back(_stars->at(i)->ItemStarClick.Subscribe([this, i] { OnItemStarClick(i); }));
}

void RateUsEstimateWindowView::OnShow() {
    BaseWindowView::OnShow();
    _clicked = false;
    for (const Handle<ItemStarView>& star : *_stars)
        star->ShowStarsAnimation(_animationSettings->TurnOffState);
    // Drops what an earlier showing may have left running before the new wave starts.
    Tasks().Clear();
    Tasks().Run(ShowStarIdleGlowAnimation());
}

Task<> RateUsEstimateWindowView::ShowStarIdleGlowAnimation() {
    for (const Handle<ItemStarView>& star : *_stars) {
        // The wait comes before each glow: at a duration of 0.2 seconds the first star glows after
        // 0.2 and the third after 0.6.
        co_await Seconds(_animationSettings->IdleGlowAnimationDuration);
        star->ShowStarsAnimation(_animationSettings->IdleGlowAnimation);
    }
}

void RateUsEstimateWindowView::OnItemStarClick(size_t index) {
    if (std::exchange(_clicked, true)) return;
    Tasks().Clear(); // the wave of glows would put out what is lit
    Tasks().Run(LightStars(index + 1));
}

Task<> RateUsEstimateWindowView::LightStars(size_t count) {
    const StarsMoveSettings& settings = *_animationSettings;
    // Goes through the whole row, whatever the count. A tap on index 2 gives a count of 3: stars 0
    // to 2 light up, the rest are turned off, and the window takes equally long to close for any
    // answer.
    for (size_t i = 0; i < _stars->size(); ++i) {
        _stars->at(i)->ShowStarsAnimation(i < count ? settings.StarShowAnimation : settings.TurnOffState);
        co_await Seconds(settings.StarShowAnimationDuration);
    }
    co_await Seconds(settings.DelayBeforeWindowHide);
    viewData.OnStarClicked(int(count));
    HideClick_Handler();
}

void RateUsEstimateWindowView::CloseListener() {
    // Shares the flag with the stars, so the cross does nothing while chosen stars are lighting
    // up.
    if (std::exchange(_clicked, true)) return;
    viewData.OnHideWindow();
    HideClick_Handler();
}

void RateUsWindowRewardModel::Init() {
    BaseWindowModelWithData::Init();
    viewData = {RateUs->GetRewardValue(), modelData.DiscardButton, modelData.SendFeedback};
}

void RateUsRewardWindowView::OnAwake() {
    _discardButton->AddListener([this] { Answer(viewData.Discard); });
    _contactUsButton->AddListener([this] { Answer(viewData.Feedback); });
}

void RateUsRewardWindowView::OnShow() {
    BaseWindowView::OnShow();
    _goldLabel->SetValue(Format("{0}!", viewData.Reward));
}

void RateUsRewardWindowView::Answer(Delegate<void()> answer) {
    answer();
    HideClick_Handler();
}

} // namespace Tallow
