/*
 * Draws a row as it stood before its unwatched stages, and then plays the first of these.
 * _currentStep remembers the star that was played, so that a refresh neither hides it nor plays it
 * again. A claim may end with the gift's farewell.
 */
#include "town/achievements/list/AchievementView.h"

namespace Tallow {

REGISTER_COMPONENT(AchievementView);

void AchievementView::SetData(AchievementViewData data) {
    StopRoutines();
    _progressBar->StopRoutines();
    Tween::KillAll(**_progressBar);
    _data = std::move(data);
    const bool isAvailable = _data.AwardsAvailable > 0, hasNews = _data.UnwatchedSteps > 0;
    // With 3 stages done and 2 unwatched, one star is lit at first; once _currentStep is 1, a
    // refresh shows two.
    const bool isNewsShown = hasNews && _currentStep == WatchedSteps();

    _achievementImage->SetSprite(_data.AchievementIcon);
    _titleText->SetValue(_data.Title);
    _descriptionText->SetValue(_data.Description);
    _doneState->SetActive(_data.AchievementDone() && !hasNews);
    _notDoneState->SetActive(!_doneState->IsActive());
    _progressBar->SetValue(isNewsShown ? 1.f : hasNews && _data.Progress >= 1 ? 0.f : _data.Progress);
    ActivateStepsItems(WatchedSteps() + isNewsShown);

    _awardCountText->SetValue(std::to_string(_data.AwardsAvailable));
    _awardButton->Object().SetActive(!_data.AllAwardsGot());
    _awardButton->SetInteractable(isAvailable);
    _awardsGot->SetActive(_data.AllAwardsGot());
    _homeWindowAward->Init(isAvailable && (isNewsShown || !hasNews), _data.AllAwardsGot());
    _selectAnimator->Play(isAvailable ? "AvailableItemAnimation" : "DefaultItemAnimation");
}

void AchievementView::ActivateStepsItems(int lit) {
    while (std::ssize(_doneSteps) < _data.TotalSteps)
        _doneSteps.push_back(&_star->Instantiate(*_doneStepsRoot));
    for (int i = 0; i < std::ssize(_doneSteps); ++i) _doneSteps[size_t(i)]->SetActive(i < lit);
}

void AchievementView::ActivateNextStar() {
    if (_data.UnwatchedSteps == 0 || _currentStep == WatchedSteps()) return;
    // Set before the animation, so that a SetData which cuts it short shows its end.
    _currentStep = WatchedSteps();
    _progressBar->SetAnimateValue(_data.Progress >= 1 ? 0 : _data.Progress, 1,
                                  [this] { Tasks().Run(LightStar(_currentStep)); });
}

Task<> AchievementView::LightStar(int index) {
    _doneSteps.at(size_t(index))->Activate();
    co_await RealMilliseconds(1000);
    _homeWindowAward->Init(true, false);
}

Task<> AchievementView::PlayClaim() {
    // Unwatched stages are claimed one by one, otherwise all at once: with all 5 done and 2
    // unwatched, this claim reaches 4 and the gift stays.
    const int claimed = _data.UnwatchedSteps > 0 ? WatchedSteps() + 1 : _data.DoneSteps;
    if (claimed < _data.TotalSteps) co_return;
    // LightStar may still be waiting, and would set the gift hopping again.
    StopRoutines();
    co_await _homeWindowAward->SetGot();
}

} // namespace Tallow
