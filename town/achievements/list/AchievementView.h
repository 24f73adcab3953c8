#pragma once
#include "platform/scene/Template.h"
#include "town/achievements/list/AchievementViewParts.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/StateObjects.h"

namespace Tallow {

struct AchievementViewData {
    int AchievementId = 0;
    std::string Title, Description;
    float Progress = 0;
    int DoneSteps = 0, TotalSteps = 0;
    int UnwatchedSteps = 0;  // of those that are done: the row shows how it stood before them
    int AwardsAvailable = 0; // to be claimed now
    std::shared_ptr<const Sprite> AchievementIcon;

    bool AchievementDone() const { return DoneSteps >= TotalSteps; }
    bool AllAwardsGot() const { return AchievementDone() && AwardsAvailable <= 0; }
};

/// One row of the home window, with a star for each stage.
class AchievementView : public Component {
public:
    /// With the gap to the next.
    float Height() const { return _height; }
    const AchievementViewData& Data() const { return _data; }

    void Init(Delegate<void()> onAwardClick) { _awardButton->Init(std::move(onAwardClick)); }
    void SetData(AchievementViewData data);
    /// Fills the bar and lights the first star that the player hasn't seen, once.
    void ActivateNextStar();
    /// Before a claim: if it takes the last award of all, the gift says goodbye.
    Task<> PlayClaim();

private:
    int WatchedSteps() const { return _data.DoneSteps - _data.UnwatchedSteps; }
    void ActivateStepsItems(int lit);
    Task<> LightStar(int index);

    Field<float> _height{this, "Height"};
    Field<Handle<Image>> _achievementImage{this, "AchievementImage"};
    Field<Handle<Text>> _titleText{this, "TitleText"}, _descriptionText{this, "DescriptionText"};
    Field<Handle<Text>> _awardCountText{this, "AwardCountText"};
    Field<Handle<ProgressBar>> _progressBar{this, "ProgressBar"};
    Field<Handle<SceneObject>> _doneState{this, "DoneState"}, _notDoneState{this, "NotDoneState"};
    Field<Handle<SceneObject>> _awardsGot{this, "AwardsGot"}, _doneStepsRoot{this, "DoneStepsRoot"};
    Field<Handle<AchievementItemButton>> _awardButton{this, "AwardButton"};
    Field<Handle<HomeWindowAwardIcon>> _homeWindowAward{this, "HomeWindowAward"};
    Field<Handle<Animator>> _selectAnimator{this, "SelectAnimator"};
    Field<TemplateOf<AnimatedStateObject>> _star{this, "Star"};

    AchievementViewData _data;
    ItemsActivator::Items<AnimatedStateObject> _doneSteps;
    int _currentStep = -1; // the star that was lit last before the player's eyes
};

} // namespace Tallow
