/*
 * Counts the distortion effects at play from events on the bus and, while there are some, renders
 * the grab camera into a texture that shaders read as a global property. Starters publish when
 * enabled and disabled; the controller sets the camera up at the first start and refreshes the
 * picture in late update.
 */
#include "match3/board/motion/DistortionEffect.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Clock.h"
#include "platform/graphics/Material.h"

namespace Tallow {

REGISTER_COMPONENT(DistortionEffectStarter);
REGISTER_COMPONENT(DistortionEffectController);

void DistortionEffectStarter::OnEnabled() { EventsBus::Publish(DistortionEffectEvent{true}); }
void DistortionEffectStarter::OnDisabled() { EventsBus::Publish(DistortionEffectEvent{false}); }

void DistortionEffectController::OnCreated() {
    grabCamera->SetEnabled(false);
    _events = EventsBus::Listen<DistortionEffectEvent>(Bind(this, &DistortionEffectController::OnEffect));
}

void DistortionEffectController::OnEffect(const DistortionEffectEvent& e) {
    // Held at 0, so that an end without a counted start can't swallow the next start.
    _activeEffects = std::max(0, _activeEffects + (e.Start ? 1 : -1));
    if (!e.Start || _activeEffects > 1) return;
    // Only now: a level without such effects needs no texture.
    DIContainerShell::BuildUp(*this);
    grabCamera->SetTarget(RenderTexturesContainer->Get(RenderTextureNames::Match3DistortionTexture));
    grabCamera->SetOrthographicSize(CamerasContainer->WorldCamera().OrthographicSize());
    GlobalProperties().SetTexture("_GrabTexture", grabCamera->Target());
    Grab();
}

void DistortionEffectController::OnLateUpdate() {
    if (_activeEffects > 0 && Clock::Time() >= _nextGrab) Grab();
}

void DistortionEffectController::Grab() {
    constexpr double Pause = 0.9 / 60; // a little less than a frame, so that none is left out by chance
    // That is 0.015 s: at 60 frames a second each frame grabs, at 120 every second one.
    _nextGrab = Clock::Time() + Pause;
    grabCamera->Render();
}

} // namespace Tallow
