#pragma once
#include "data/config/settings/StarsMoveSettings.h"
#include "data/resources/RateUsDataProvider.h"
#include "platform/interface/PointerEvents.h"
#include "platform/interface/Text.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// One of the two is called, as the window closes.
struct RateUsEstimateModelData {
    Delegate<void(int stars)> OnStarClicked;
    Delegate<void()> OnHideWindow;
};

/// One of the five stars.
class ItemStarView : public Component, public IClickHandler {
public:
    Event<> ItemStarClick;

    void ShowStarsAnimation(const std::string& state) { _starAnimator->Play(state); }
    void OnPointerClick(const PointerEvent&) override { ItemStarClick.Raise(); }

private:
    Field<Handle<Animator>> _starAnimator{this, "Animator"};
};

/// Asks for one to five stars. The first tap counts, on a star or on the cross.
class RateUsEstimateWindowView : public BaseWindowViewWithData<RateUsEstimateModelData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/RateUsEstimateWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void HideTap_Handler() override {}

    Task<> ShowStarIdleGlowAnimation();
    void OnItemStarClick(size_t index);
    Task<> LightStars(size_t count);
    void CloseListener();

    Field<std::vector<Handle<ItemStarView>>> _stars{this, "Stars"};
    Dependency<StarsMoveSettings> _animationSettings{this};
    std::vector<Subscription> _starClicks;
    bool _clicked = false;
};

class RateUsEstimateWindowModel
    : public BaseWindowModelWithData<RateUsEstimateModelData, RateUsEstimateWindowView> {
    void Init() override;
    void OnRateUsListener(int stars);
};

/// One of the two is called, as the window closes.
struct RateUsWindowModelData {
    Delegate<void()> DiscardButton, SendFeedback;
};

struct RateUsRewardWindowData {
    int Reward = 0;
    Delegate<void()> Discard, Feedback;
};

/// After fewer than five stars: gold for telling what could be better.
class RateUsRewardWindowView : public BaseWindowViewWithData<RateUsRewardWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/RateUsRewardWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void HideTap_Handler() override {}
    void Answer(Delegate<void()> answer);

    Field<Handle<CustomButton>> _discardButton{this, "DiscardButton"},
        _contactUsButton{this, "ContactButton"};
    Field<Handle<Text>> _goldLabel{this, "GoldLabel"};
};

class RateUsWindowRewardModel
    : public BaseWindowModelWithData<RateUsWindowModelData, RateUsRewardWindowView> {
    void Init() override;

    Dependency<RateUsDataProvider> RateUs{this};
};

} // namespace Tallow
