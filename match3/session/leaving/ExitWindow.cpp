/*
 * Runs the window that asks before a level is left. The model gathers text and goals before its
 * base shows the window, and OnShow fills the widgets from them. Continue and close both lead back
 * to the level. Exit has to pass several checks before GiveUp records the loss and the start
 * window opens.
 */
#include "match3/session/leaving/ExitWindow.h"

#include "data/progress/AppModel.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/LevelEvents.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(ExitGoalView);
REGISTER_COMPONENT(ExitWindowView);

void ExitGoalView::Init(const ExitWindowGoalData& goal) {
    goalImage->SetSprite(goal.Sprite);
    doneIcon->SetActive(goal.Done);
    notDoneIcon->SetActive(!goal.Done);
}

void ExitWindowModel::Show() {
    // Only one loss is told: a spent life goes before spent moves, and the booster text is left
    // for when neither applies.
    const char* loss = Stats->LifeSpent         ? "exit_window_life_spent"
                       : modelData.IsMovesSpent ? "exit_window_content_key"
                                                : "exit_window_booster_spent";
    // Replaces the whole struct, which also empties Goals; a second showing would otherwise list
    // them twice.
    viewData = {.Description = LocalizationExtensions::Localize(loss),
                .IsMovesSpent = modelData.IsMovesSpent};
    for (const auto& [mode, goals] : GoalsView->Container())
        for (const auto& [id, goal] : goals)
            viewData.Goals.push_back({goal->GoalSprite(), goal->IsCompleted()});
    BaseWindowModelWithData::Show();
}

void ExitWindowView::OnAwake() {
    _continueButton->AddListener(Bind(this, &ExitWindowView::ContinueClickListener));
    OverrideCloseButtonHandler(Bind(this, &ExitWindowView::ContinueClickListener));
    _exitButton->AddListener(Bind(this, &ExitWindowView::ExitButtonListener));
}

void ExitWindowView::OnShow() {
    BaseWindowView::OnShow();
    for (size_t i = 0; i < viewData.Goals.size(); ++i) GetView(i).Init(viewData.Goals[i]);
    _description->SetValue(viewData.Description);
    // Warn does nothing while the note is active, so it has to be hidden for each showing.
    _medalWarning->Hide();
}

ExitGoalView& ExitWindowView::GetView(size_t index) {
    // Views are kept for the next showing. A new one is made only for the index just past the end,
    // so indexes must be asked for in order from 0.
    if (index == _goalViews.size()) _goalViews.push_back(&_goalView->Instantiate(_goalsRoot.Value));
    return *_goalViews[index];
}

void ExitWindowView::ContinueClickListener() {
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = false});
    HideClick_Handler();
}

void ExitWindowView::ExitButtonListener() {
    if (!_isShown) return;
    // A decided level must not be recorded as given up.
    if (GameController->IsDecided()) return ContinueClickListener(); // a moment ago: its end comes now
    // The first click with a medal at stake only brings up the note; the second goes on.
    if (_medalWarning->Warn()) return;
    GiveUp();
    HideClick_Handler();
    StartGameWindow->Execute(NoPackage, NoPackage, viewData.IsMovesSpent);
}

void ExitWindowView::GiveUp() {
    Analytics->LogLevelCurrencyEvent("exit_menu");
    Logger->LogFailLevel();
    Progression->OnLevelFailed();
    AnalyticsData& counters = UserDataContainer->analyticsData;
    counters.SetAttemptExitCount(counters.AttemptExitCount() + 1);
    Logger->Log(false, "cancel");
    if (AppModel::ObjectsType != BuildingType::Kitchen)
        OfferTriggers->CheckStartBundleTriggers(false, AppModel::Level);
    Analytics->LogLevelCancelEvent(true);
    // Published last, so that listeners find the failure already recorded.
    EventsBus::Publish(LevelFinishedEvent{LevelFinishedEvent::Exit});
}

} // namespace Tallow
