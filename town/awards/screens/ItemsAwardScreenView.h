#pragma once
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "toolkit/audio/AudioCommands.h"
#include "town/awards/IMapAward.h"
#include "town/awards/items/BaseAwardView.h"
#include "town/map/effects/Salutes.h"
#include "ui/awards/BaseAwardScreenView.h"
#include "ui/awards/RewardLabelContainer.h"

namespace Tallow {

/// A gift box: the first tap opens it, the second takes what is in it. The award is given once, even if the
/// hiding goes wrong; then the screen is destroyed.
class ItemsAwardScreenView : public BaseAwardScreenView {
public:
    /// Without an award it only shows the things.
    template <class TView, class TData>
    void SetAwardItemsView(const TData& data, std::shared_ptr<IMapAward> award) {
        _awardView = &AwardViewFactory::Build<TView>(**_contentRoot, data);
        _awardView->Object().SetActive(false);
        _award = std::move(award);
    }

    void Init() override { Object().SetActive(false); }
    void OnDestroyed() override;

protected:
    Task<> ShowingAwaitable() override;
    Task<> HidingAwaitable() override { return GiveAndLeave(0.3f); }
    void OnHidden() override;
    /// The screen ends, and the player hasn't taken the award.
    virtual void OnRewardNotReceived();
    /// Ends when the things in it may come out.
    virtual Task<> OpenBoxAwaitable();

    void LightStage();
    void DimStage();
    Tween FadeBackdrop(float seconds) { return Tween::Fade(**_fadeScreen, 0, seconds); }
    void OpenOnTap();
    void AskForTap() { _tapToContinue->Object().SetActive(true); }
    void StartSalutes();
    void Give();
    /// The things fly off after the pause, while the backdrop fades.
    Task<> GiveAndLeave(float pause);

    Handle<BaseAwardView> _awardView;

private:
    Task<> OnClick();
    Task<> PresentBox();

    Field<Handle<SceneObject>> _contentRoot{this, "ContentRoot"};
    Field<Handle<Skeleton>> _boxAnimation{this, "BoxAnimation", Optional};
    Field<Handle<Image>> _fadeScreen{this, "FadeScreen"};
    Field<Handle<Animator>> _awardRaysAnimator{this, "AwardRaysAnimator"};
    Field<Handle<Animator>> _boxOpenAnimator{this, "BoxOpenAnimator"};
    Field<Handle<Animator>> _boxAppearAnimator{this, "BoxAppearAnimator"};
    Field<std::vector<Handle<SceneObject>>> _objectsOnView{this, "ObjectsOnView"}; // go out at the second tap
    Field<Handle<RewardLabelContainer>> _rewardLabel{this, "RewardLabelContainer", Optional};
    Field<Handle<Text>> _tapToContinue{this, "TapToContinue"};

    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<CoroutineRunner> Runner{this};

    std::shared_ptr<IMapAward> _award;
    SaluteSpawner _saluteSpawner;
    Routine _boxArrival;
    bool RewardReceived = false;
};

} // namespace Tallow
