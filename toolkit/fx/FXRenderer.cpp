/*
 * Spreads a grabbed texture over the parent and lets the derived class bring it in. Render
 * prepares the material and activates the object before OnRender, which here raises _Transparency
 * from 0 to 1; Hide lowers it again and then switches off only the image.
 */
#include "toolkit/fx/FXRenderer.h"

#include "platform/motion/Tween.h"

namespace Tallow {

REGISTER_COMPONENT(HighlightingRenderer);

void FXRenderer::Render(std::shared_ptr<Texture> texture) {
    RectTransform::Of(Object()).Stretch();
    Material().SetTexture("_MainTex", texture);
    Object().SetActive(false);
    Object().SetActive(true);
    OnRender(texture);
}

void HighlightingRenderer::OnRender(const std::shared_ptr<Texture>&) {
    Material().SetFloat("_Transparency", 0);
    FadeTo(1);
}

void HighlightingRenderer::FadeTo(float transparency) {
    Tween::KillAll(Material());
    // An earlier fade to 0 left the image disabled, and the new fade must be seen.
    _image->SetEnabled(true);
    // Faded out it would still cost a whole screen of drawing.
    Tween::MaterialFloat(Material(), "_Transparency", transparency, _fadeDuration)
        .SetTarget(*this)
        .OnEnd([this, transparency] { _image->SetEnabled(transparency > 0); });
}

} // namespace Tallow
