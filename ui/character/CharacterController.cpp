/*
 * Turns bus requests into the coming, going and acting of a character. OnShow stores the wanted
 * state and the callback, then runs ComeOrGo in _way, which calls back at the end. Animations
 * asked for on their own are separate tasks that wait until she has appeared.
 */
#include "ui/character/CharacterController.h"

#include "platform/core/Waits.h"

namespace Tallow {

void CharacterController::Dress(GameScope scope, const std::string& skinName,
                                const std::string& skinPostfix) {
    // The skeleton must be made first, for Init sets its skin.
    Character().InitSkeletonAnimation(scope);
    Character().Init(skinName, skinPostfix);
}

void CharacterController::OnDispose() {
    _way.Clear();
    _onComplete = nullptr;
}

void CharacterController::OnShow(const ShowMatch3CharacterEvent& e) {
    if (std::exchange(_show, e.Value) == e.Value) return;
    _way.Clear();
    const auto overtaken = std::exchange(_onComplete, e.OnComplete);
    _way.Run(ComeOrGo(e));
    // Runs last, when the new request is already in place, so the callback may itself send
    // another.
    if (overtaken) overtaken();
}

Task<> CharacterController::ComeOrGo(ShowMatch3CharacterEvent e) {
    if (e.Value) {
        const bool isFixed = e.WithAnimation == AnimationType::FixedSituatioational1 ||
                             e.WithAnimation == AnimationType::FixedSituatioational2;
        Play(e.WithAnimation);
        co_await Character().ShowAsync(isFixed ? "ShowFixed" : e.Animation);
    } else {
        co_await Character().Hide(e.HideCharacter, e.HideAnimation);
    }
    Complete();
}

void CharacterController::Complete() {
    // Emptied before the call, so a callback that starts a new request doesn't have its successor
    // wiped.
    if (const auto onComplete = std::exchange(_onComplete, nullptr)) onComplete();
}

Task<> CharacterController::PlayOnceAppeared(AnimationType type) {
    while (!Character().Appeared()) co_await NextFrame();
    Play(type);
}

void CharacterController::Play(AnimationType type) {
    if (type == AnimationType::None) return;
    AnimationTransition.Init(Character().SkeletonView(), Character().GetAnimationClips(type));
    AnimationTransition.Start(false);
}

} // namespace Tallow
