/*
 * While enabled, listens to the window's key events and hands Escape or back straight to the
 * button's click handler, after a raycast through its middle has shown that a touch there would
 * reach it.
 */
#include "platform/interface/BackKey.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/EventSystem.h"

#include <SDL_events.h>

namespace Tallow {

REGISTER_COMPONENT(BackKey);

void BackKey::OnEnabled() { _keys = Window::Input().Subscribe(Bind(this, &BackKey::Read)); }

void BackKey::Read(const SDL_Event& event) {
    if (event.type != SDL_KEYDOWN || event.key.repeat) return;
    const SDL_Keycode key = event.key.keysym.sym;
    if ((key == SDLK_ESCAPE || key == SDLK_AC_BACK) && IsInReach())
        Object().Get<Button>()->OnPointerClick({});
}

bool BackKey::IsInReach() const {
    if (!EventSystem::IsAnswering()) return false;
    const glm::vec3 middle(Object().Get<RectTransform>()->WorldArea().Center(), 0);
    const auto hits = EventSystem::Raycast(Object().GetInParents<Canvas>()->Camera()->WorldToScreen(middle));
    // A label below the button may be hit first; a dialog above it would take the first place and
    // block the key.
    return !hits.empty() && (hits[0].Object == &Object() || hits[0].Object->IsBelow(Object()));
}

} // namespace Tallow
