/*
 * Splits the exit window into a model that collects what is shown and a view that draws it and
 * acts on the buttons, with ExitWindowViewData passing between them. GiveUp relies on the checks
 * in ExitButtonListener, its only caller, and makes none itself.
 */
#pragma once
#include "match3/session/GameAchievementsLogger.h"
#include "match3/session/GameController.h"
#include "match3/session/IOfferTriggers.h"
#include "match3/session/leaving/EventWarnings.h"
#include "match3/session/leaving/LeavingWindowsData.h"
#include "match3/session/start/OpenStartGameWindowCommand.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

// A goal's state at the moment the window is opened; Done doesn't follow the goal afterwards.
struct ExitWindowGoalData {
    std::shared_ptr<const Tallow::Sprite> Sprite;
    bool Done = false;
};

struct ExitWindowViewData {
    std::vector<ExitWindowGoalData> Goals;
    // Localized already; the view shows it as it is.
    std::string Description;
    // Not for display: the view hands it on to the start window when the player leaves.
    bool IsMovesSpent = false;
};

/// A goal, and a mark that says whether it is reached.
class ExitGoalView : public Component {
public:
    // Sets both marks each time, since a view may be used again for another goal.
    void Init(const ExitWindowGoalData& goal);

private:
    Field<Handle<Image>> goalImage{this, "Icon"};
    Field<Handle<SceneObject>> doneIcon{this, "Done"}, notDoneIcon{this, "NotDone"};
};

/// Asks before a level is given up. Who leaves is offered another try.
class ExitWindowView : public BaseWindowViewWithData<ExitWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Match3/UI/Windows/ExitWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    ExitGoalView& GetView(size_t index);
    void ContinueClickListener();
    void ExitButtonListener();
    // Records the loss, but neither closes the window nor opens the next; its caller does both
    // afterwards.
    void GiveUp();

    Field<Handle<SceneObject>> _goalsRoot{this, "GoalsRoot"};
    // GetView copies this under _goalsRoot whenever a goal has no view yet.
    Field<TemplateOf<ExitGoalView>> _goalView{this, "GoalView"};
    Field<Handle<CustomButton>> _exitButton{this, "Exit"}, _continueButton{this, "Continue"};
    Field<Handle<Text>> _description{this, "Description"};
    Field<Handle<WinnersEventConfirmLoseMedalView>> _medalWarning{this, "MedalWarning"};

    Dependency<Tallow::GameController> GameController{this};
    Dependency<GameAchievementsLogger> Logger{this};
    Dependency<OpenStartGameWindowCommand> StartGameWindow{this};
    Dependency<IOfferTriggers> OfferTriggers{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Match3ProgressionWrapper> Progression{this};

    // In the order of viewData.Goals. It grows to the largest number of goals shown so far and
    // never shrinks.
    std::vector<Handle<ExitGoalView>> _goalViews;
};

/// Reads the goals off the level's panel.
class ExitWindowModel : public BaseWindowModelWithData<ExitWindowModelData, ExitWindowView> {
    void Show() override;

    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<LevelStatsProvider> Stats{this};
};

} // namespace Tallow
