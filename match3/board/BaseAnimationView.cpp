/*
 * Looks up a view's animator and clip player and passes calls on to them. OnRootChanged fills both
 * handles, at creation and whenever the root setting is made; the other methods do nothing, or
 * give 0, while their handle is empty.
 */
#include "match3/board/BaseAnimationView.h"

namespace Tallow {

void BaseAnimationView::OnRootChanged() {
    Animator = WithRoot() ? Object().GetInParents<Tallow::Animator>() : Object().Get<Tallow::Animator>();
    Animation = WithRoot() ? Object().GetInParents<ClipPlayer>() : Object().Get<ClipPlayer>();
}

void BaseAnimationView::PlayState(std::string_view state) {
    if (!Animator) return;
    // Comes before the check, so the animator is left enabled even when the state is missing.
    Animator->SetEnabled(true);
    if (Animator->HasState(state)) Animator->Play(state);
}

// Unlike the version without a time, this asks for the state without checking that it exists.
void BaseAnimationView::PlayState(std::string_view state, float normalizedTime) {
    if (!Animator) return;
    Animator->SetEnabled(true);
    Animator->Play(state, normalizedTime);
}

void BaseAnimationView::SetTrigger(std::string_view trigger) {
    if (Animator) Animator->SetTrigger(trigger);
}

float BaseAnimationView::ClipLength(std::string_view clip) const {
    return Animator ? Animator->ClipLength(clip) : 0;
}

void BaseAnimationView::Play() {
    if (Animation) Animation->Play();
}

} // namespace Tallow
