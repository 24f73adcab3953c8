/*
 * Places an advantage's sprite over the board's centre and switches the object on. Its clip calls
 * ReadyToApplyEffect, which raises OnComplete, and the object is destroyed when the clip has
 * stopped.
 */
#include "match3/session/screens/AdvantageEffectView.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Waits.h"
#include "platform/scene/Method.h"

namespace Tallow {

REGISTER_COMPONENT(AdvantageEffectView);
REGISTER_METHOD(AdvantageEffectView, ReadyToApplyEffect);

void AdvantageEffectView::AnimateAsync(QuillEngine::AdvantageType advantage) {
    // Center and CamerasContainer are used on the next line, so they must be filled in first.
    DIContainerShell::BuildUp(*this);
    Object().SetPosition(CamerasContainer->WorldToUI(Center->Position()));
    // An advantage without an entry leaves the renderer's sprite as it was.
    if (auto* figure = AdvantageSprites->TryGet(advantage)) _renderer->SetSprite(*figure);
    Object().SetActive(true);
    Tasks().Run(RemoveAfterClip());
}

Task<> AdvantageEffectView::RemoveAfterClip() {
    co_await Until([this] { return !_animation->IsPlaying(); });
    Object().Destroy();
}

} // namespace Tallow
