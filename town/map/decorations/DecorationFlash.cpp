/*
 * Swaps the flash material in beside a forever-looping tween, and later puts the saved look back.
 * The living tween is the only mark that a flash is on: starting twice or stopping twice does
 * nothing, so the look is saved and restored once for each flash.
 */
#include "town/map/decorations/DecorationFlash.h"

#include "data/config/settings/DecorationFlashSettings.h"
#include "platform/core/FromAsset.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(DecorationFlash);

void DecorationFlash::StartFlash() {
    const Handle<Renderer> renderer = Object().Get<Renderer>();
    if (!renderer || _tweener.IsAlive()) return;
    const auto settings = FromAsset<DecorationFlashSettings>("Settings/DecorationFlashSettings.json");
    // Saved before the swap; taken afterwards, StopFlash would restore the flash itself.
    _defaultMaterial = renderer->Material();
    _defaultProperties = renderer->Properties();
    renderer->SetMaterial(_flashMaterial ? *_flashMaterial : Material::Load("Materials/DecorationFlash"));
    renderer->Properties().SetColor("_FlashColor", settings.FlashColor);
    auto show = [renderer](float amount) { renderer->Properties().SetFloat("_FlashAmount", amount); };
    // The amount swings between 0 and EndValue until StopFlash kills the tween.
    _tweener = Tween::Value(0, settings.EndValue, settings.FlashSpeed, show)
                   .SetEase(Ease::InOutQuad)
                   .SetLoops(Tween::Forever, true)
                   .SetTarget(*renderer);
}

void DecorationFlash::StopFlash() {
    if (!_tweener.IsAlive()) return;
    _tweener.Kill();
    Object().Get<Renderer>()->SetMaterial(_defaultMaterial);
    Object().Get<Renderer>()->SetProperties(_defaultProperties);
}

} // namespace Tallow
