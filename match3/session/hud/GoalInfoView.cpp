/*
 * Keeps two numbers for a goal: the real count, which falls as soon as something counts, and the
 * shown one, which follows when the flying object lands. Decrement without update lowers only the
 * first, so it needs an IterateGoal later. Completion follows the real count and is raised before
 * the last arrival is shown.
 */
#include "match3/session/hud/GoalInfoView.h"

#include "match3/board/FieldSound.h"
#include "match3/board/motion/EffectsManager.h"
#include "platform/motion/Tween.h"

namespace Tallow {

REGISTER_COMPONENT(GoalInfoView);

void CloseRoom(LayoutGroup& layout, float Edges::* side, float room) {
    const Edges end = layout.Padding();
    const auto leave = [&layout, side, end](float rest) {
        Edges padding = end;
        padding.*side += rest;
        layout.SetPadding(padding);
    };
    // Set at once, so the content starts from where it stood; a room of 40 then shrinks from 40 to
    // 0 in a quarter of a second.
    leave(room);
    Tween::Value(room, 0, 0.25f, leave).SetTarget(layout);
}

void GoalInfoView::Init(const GoalViewData& goal) {
    _gameMode = goal.GameMode;
    _sprite = goal.Sprite;
    _isGrowing = goal.IsGrowing;
    goalIcon->SetSprite(_sprite);
    _count = _animatedCount = goal.Count;
    ShowCount(_count, false);
}

void GoalInfoView::ShowCount(int count, bool animate) {
    bool isOnlyApple = _gameMode == QuillEngine::GameMode::PickApples && count == 1;
    const bool isCounted = count >= 1 && !isOnlyApple;
    goalCountText->SetValue(isCounted ? std::to_string(count) : "");
    goalCountText->Object().SetActive(isCounted); // else the icon has the room for itself
    doneGoalIcon->SetActive(count < 1);
    if (!animate) return;
    doneAnimation->Play(count < 1 ? *doneClip : *collectClip);
    EffectsManager::PlayEffect(EffectsType::GoalCollect, IconPosition());
    if (count < 1) MakeRoomForTick();
}

/// An icon that stood alone slides aside.
void GoalInfoView::MakeRoomForTick() {
    auto* row = Object().Get<LayoutGroup>();
    if (!row) return;
    const float before = goalIcon->Object().LocalPosition().x;
    Layout::Rebuild();
    // If the tick pushes a centred icon from 0 to -30, way is 30, and a left padding of 60 puts it
    // back at 0 before it slides.
    const float way = before - goalIcon->Object().LocalPosition().x;
    if (way > 0) CloseRoom(*row, &Edges::Left, 2 * way); // half of it moves what stands in the middle
}

void GoalInfoView::Decrement(bool update) {
    // Extra calls on a finished goal neither go below zero nor raise completion again.
    if (_count == 0) return;
    --_count;
    if (update) IterateGoal();
    if (_count > 0) return;
    OnCompleted.Raise();
    PlayFieldSound(AudioClipNames::GoalDone);
}

void GoalInfoView::IterateGoal() {
    _animatedCount = std::max(_animatedCount - 1, 0);
    ShowCount(_animatedCount, true);
}

void GoalInfoView::Increment() {
    ++_count;
    ShowCount(++_animatedCount, true);
}

} // namespace Tallow
