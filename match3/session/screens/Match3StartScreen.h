#pragma once
#include "data/progress/Match3Progression.h"
#include "match3/session/hud/GoalsViewDataProvider.h"
#include "match3/session/screens/BaseMatch3Screen.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "platform/scene/Template.h"

namespace Tallow {

/// A goal with its count and a few words on it.
class ScreenGoalInfoView : public Component {
public:
    void Init(const GoalViewData& goal, std::string description);

private:
    Field<Handle<Image>> goalIcon{this, "Icon"};
    Field<Handle<Text>> goalCountText{this, "Count"}, goalDescription{this, "Description"};
};

/// The level's goals in a row.
class ScreenGoalsView : public Component, public IDependent {
public:
    void Init();

private:
    std::string DescriptionKey(const GoalViewData& goal) const;

    Field<TemplateOf<ScreenGoalInfoView>> infoView{this, "InfoView"};
    Dependency<IGoalsViewDataProvider> GoalsViewDataProvider{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
};

/// Hazel greets the player and shows him the goals.
class Match3StartScreen : public BaseMatch3Screen {
public:
    /// Once: at its end the screen is gone.
    Task<> RunAwaitable();

private:
    Field<Handle<Animator>> animator{this, "Animator"};
    Field<Handle<ScreenGoalsView>> goals{this, "Goals"};
};

} // namespace Tallow
