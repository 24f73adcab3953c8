/*
 * Declares the daily gift window as a model, a view and the owl that the view drives. The source
 * of the opening goes in as model data, the model turns the service's state into view data, and
 * the view sends the taking back through a delegate. Items are built on show and disposed of on
 * hide, so _items is filled only in between.
 */
#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/economy/GameContentHelper.h"
#include "platform/scene/Template.h"
#include "toolkit/skeletons/SkeletonAnimationTransition.h"
#include "town/gifts/GiftCoins.h"
#include "town/gifts/daily/DailyBonusItem.h"
#include "town/gifts/daily/DailyBonusService.h"
#include "town/hud/OpenM3Button.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct DailyBonusWindowModelData {
    std::string Source; // for the analytics
};

struct DailyBonusWindowViewData {
    std::string GetButtonText, InfoText;
    int CurrentDay = 0, SpendedDay = 0;
    // True once the gift of CurrentDay is taken. The model sets the first value, and the view
    // turns it true at the first press without asking the service again.
    bool IsGettingCurrent = false;
    // Bound to the model's GetReward, so the model has to live for as long as the view can be
    // pressed.
    Delegate<void()> OnGetReward;
    // The outer index is the day, counted from 0, and the inner one a thing given on it:
    // Rewards[2][1] is the second thing of the third day.
    std::vector<std::vector<PackageContent>> Rewards;
};

/// The owl in her window.
class OwlWindowObject : public Component {
public:
    /// She watches the box open, and then idles.
    void PlayLookSequence() { SetState(_look, false); }
    void PlayIdleSequence() { SetState(_idle, true); }

private:
    void SetState(const std::vector<SkeletonAnimationClipData>& clips, bool loop);

    Field<Handle<Skeleton>> _skeleton{this, "Skeleton"};
    Field<std::vector<SkeletonAnimationClipData>> _look{this, "Look"}, _idle{this, "Idle"};
    // A member, so that it outlives the SetState call that starts it.
    SkeletonAnimationTransition _transition;
};

/// The ladder of days. While a present is due, taking it is the only way out.
class DailyBonusWindowView : public BaseWindowViewWithData<DailyBonusWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/DailyBonusWindowView";

private:
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void HideTap_Handler() override;

    void FillItems();
    void BuildItem(SceneObject& parent, int day);
    // Given to the items as their callback for an opened box. When no box is going to open, OnShow
    // runs the same animation without a delay.
    void OnCompleteOpenedBox() { Tasks().Run(ShowButtonAnimation(_moveSetting->DelayBeforeShowGetButton)); }
    Task<> ShowButtonAnimation(float delay);
    void OnGetButtonlistener();
    void TakeReward();
    void PlayGetAnimation(DailyBonusItem& slot, const std::vector<PackageContent>& content);

    Field<Handle<CustomButton>> _getButton{this, "GetButton"};
    Field<Handle<Animator>> _buttonAnimator{this, "ButtonAnimator"};
    Field<Handle<Text>> _getButtonText{this, "GetButtonText"}, _infoLabel{this, "InfoLabel"};
    Field<Handle<SceneObject>> _itemsContainer{this, "Days"}, _bigItemParent{this, "LastDay"};
    Field<TemplateOf<DailyBonusItem>> _itemTemplate{this, "Item"};
    Field<TemplateOf<DailyBonusAnimateItem>> _animateItem{this, "AnimateItem"};
    Field<Handle<OwlWindowObject>> _owl{this, "Owl"};

    Dependency<DailyBonusMoveSetting> _moveSetting{this};
    Dependency<OpenM3Button> PlayButton{this};
    Dependency<GiftCoins> Coins{this};
    Dependency<GameContentHelper> ContentHelper{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
    std::vector<Handle<DailyBonusItem>> _items; // by day
};

class DailyBonusWindowModel
    : public BaseWindowModelWithData<DailyBonusWindowModelData, DailyBonusWindowView> {
    void Init() override;
    // Passes no day, since the service itself knows which one is current.
    void GetReward() { Bonus->GetRewardFromCurrentDay(); }

    Dependency<DailyBonusService> Bonus{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

} // namespace Tallow
