/*
 * Shows one goal of the level: its icon, its number and its done mark. _count is what is really
 * left and _animatedCount is what the number shows. They part while a copy flies to the icon:
 * Decrement(false) lowers the first at once, and IterateGoal lowers the second on landing.
 */
#include "match3/session/GoalInfoView.h"

#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(GoalInfoView);

void GoalInfoView::Init(const GoalViewData& goal) {
    _gameMode = goal.GameMode;
    _sprite = goal.Sprite;
    goalIcon->SetSprite(_sprite);
    _count = _animatedCount = goal.Count;
    ShowCount(_count, false);
}

void GoalInfoView::ShowCount(int count, bool animate) {
    bool isOnlyApple = _gameMode == QuillEngine::GameMode::PickApples && count == 1;
    goalCountText->SetValue(count < 1 || isOnlyApple ? "" : std::to_string(count));
    doneGoalIcon->SetActive(count < 1);
    if (animate) Play(collectClip);
}

void GoalInfoView::Play(const std::shared_ptr<const Clip>& clip) {
    if (doneAnimation.Value && clip) doneAnimation->Play(clip);
}

void GoalInfoView::Decrement(bool update) {
    if (_count == 0) return;
    // With 1 left and `update` false, the goal completes here, yet the icon shows 1 until
    // IterateGoal.
    if (--_count == 0) {
        OnCompleted.Raise();
        Play(doneClip);
        EnvironmentSoundController::AudioRequest<PlayFieldEffectCommand>(AudioClipNames::GoalDone);
        if (update) ShowCount(_animatedCount = 0, false);
    } else if (update) {
        ShowCount(_animatedCount = _count, true);
    }
}

void GoalInfoView::IterateGoal() {
    // Decrement(true) may have brought the number to 0 during a flight, so the landing must not go
    // below.
    _animatedCount = std::max(_animatedCount - 1, 0);
    ShowCount(_animatedCount, true);
}

void GoalInfoView::Increment() {
    ++_animatedCount;
    ShowCount(++_count, true);
}

} // namespace Tallow
