/*
 * Plays one of two clips on a single animator; hiding returns a task that the caller can await.
 */
#include "match3/session/hud/Match3HudController.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(Match3HudController);

void Match3HudController::Show() { _hudAnimator->Play("Show"); }

Task<> Match3HudController::HideAwaitable() {
    return EngineExtensions::PlayAwaitable(_hudAnimator.Value.Get(), "Hide");
}

} // namespace Tallow
