/*
 * Fades a night picture in and out through the image's own material. Render only hands over the
 * two textures; ShowAwaitable activates the object before its fade, and HideAwaitable deactivates
 * it after. A debug button publishes the event that asks for night or day.
 */
#include "toolkit/fx/NightRenderer.h"

#include "framework/core/DebugBuild.h"
#include "framework/events/EventsBus.h"
#include "platform/motion/Tween.h"
#include "toolkit/controls/CustomButton.h"

namespace Tallow {

/// Turns day into night and back; only developers see it.
class SetNightDebugButton : public Component {
public:
    void OnCreated() override {
        if (!DebugBuild::IsOn()) return Object().Destroy();
        _button->AddListener(Bind(this, &SetNightDebugButton::Toggle));
    }

private:
    // The first press publishes true, the next false. The button remembers only its own presses,
    // not events published elsewhere.
    void Toggle() { EventsBus::Publish(SetNightEvent{_night = !_night}); }

    Field<Handle<CustomButton>> _button{this, "Button"};
    bool _night = false;
};

REGISTER_COMPONENT(NightRenderer);
REGISTER_COMPONENT(SetNightDebugButton);

void NightRenderer::Render(std::shared_ptr<Texture> world, std::shared_ptr<Texture> light) {
    _image->OwnMaterial().SetTexture("_MainTex", std::move(world));
    _image->OwnMaterial().SetTexture("_LightTex", std::move(light));
}

Task<> NightRenderer::ShowAwaitable() {
    Object().SetActive(true);
    // The fade in starts from 0 even if another was under way.
    _image->OwnMaterial().SetFloat("_Transparency", 0);
    return FadeTo(1);
}

Task<> NightRenderer::HideAwaitable() {
    // Taken before the wait, because this component may be gone after it; from then on only the
    // local handle is used.
    const Handle<SceneObject> object = &Object();
    co_await FadeTo(0);
    if (object) object->SetActive(false);
}

Task<> NightRenderer::FadeTo(float transparency) {
    Material& material = _image->OwnMaterial();
    Tween::KillAll(material);
    return Tween::MaterialFloat(material, "_Transparency", transparency, _fadeDuration).Over();
}

} // namespace Tallow
