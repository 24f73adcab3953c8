#pragma once
#include "data/config/packs/SpecialRewardConfig.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "match3/session/start/NewBuildingProgressView.h"
#include "match3/session/win/cards/SpecialContainerBuilder.h"
#include "match3/session/win/screen/SpecialRewardView.h"
#include "toolkit/skeletons/SkeletonAnimationPlayOnceCommand.h"

namespace Tallow {

/// The bar of the building under construction, on the award screen.
class BuildingRewardView : public NewBuildingProgressView {
public:
    Task<> ShowViewAwaitable();
    Task<> HideAwatable();
    /// The present that the bar has reached leaves it.
    Task<> PlayGetPresentAnimtionAwaitable();

    void OnCreated() override {} // no window calls for this one
};

/// What a won level brings besides its coins: a step on the building's bar, a card, and at times a present.
class SpecialRewardContainer : public Component, public IDependent {
public:
    void InitContainer();

    // The bar; each does nothing unless something is under construction.
    Task<> ShowInstrumetsBoxAwaitable();
    Task<> AnimateProgress();
    Task<> PlaySmallBoxAnimationAwaitable();
    Task<> HideInstrumentBoxAwaitable();

    // The card
    Task<> ProcessAwaitable();
    void CompleteSequence() { _completed = true; }
    /// Until the next `CompleteSequence`.
    Task<> ActionAwaiter();
    /// If it shows extra coins: grants them, and tells where they fly from.
    void GetExtraReward(Delegate<void(const glm::vec3&)> onGetReward);
    void PlayHideRewardLabelAnimation();

    // The present
    bool IsHaveSpecialReward() const { return _present.has_value(); }
    Task<> ShowBoxAnimation();
    /// The tap that the next two wait for.
    void GetAnimationReward() { _isGetReward = true; }
    /// Opens it.
    Task<> GetSpecialReward();
    /// Grants what was in it.
    Task<> GetRewardContent();

private:
    int LevelsDone() const;
    int LastMark() const { return _work->ToLevel - _work->FromLevel - 1; }
    Task<> AwaitTap(SceneObject& hint);

    Dependency<BuildingSavesDataGetter> Saves{this};
    Dependency<ISkeletonAnimationPlayOnceCommand> PlayOnce{this};
    Dependency<Match3AwardsApplyer> Award{this};
    Dependency<SpecialContainerBuilder> Cards{this};

    Field<Handle<SceneObject>> _rootContainers{this, "RootContainers"}, _contentRoot{this, "ContentRoot"};
    Field<Handle<Skeleton>> _boxAnimation{this, "BoxAnimation"};
    Field<Handle<Animator>> _awardRaysAnimator{this, "AwardRaysAnimator"}, _boxEffects{this, "BoxEffects"};
    Field<Handle<SpecialRewardView>> _specialRewardView{this, "SpecialRewardView"};
    Field<Handle<SceneObject>> _tapToOpen{this, "TapToOpen"}, _tapToTake{this, "TapToTake"};

    std::shared_ptr<const BuildingProgressSave> _work;
    std::optional<SpecialRewardItem> _present;
    Handle<BuildingRewardView> _buildingRewardView;
    Handle<BaseSpecialContainer> _card;
    bool _completed = false, _isGetReward = false;
};

} // namespace Tallow
