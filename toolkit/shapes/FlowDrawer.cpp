/*
 * Paints the pointer's movement into the vertices of a mesh. `OnUpdate` turns the pointer into a
 * world position while the key is held, and `StrokeTo` blends the movement since the last position
 * into nearby vertices.
 */
#include "toolkit/shapes/FlowDrawer.h"

#include "framework/container/DIContainerShell.h"
#include "platform/interface/Touch.h"
#include <SDL_keyboard.h>

namespace Tallow {

REGISTER_COMPONENT(FlowDrawer);

void FlowDrawer::OnCreated() { DIContainerShell::BuildUp(*this); }

void FlowDrawer::Init() {
    for (Vertex& vertex : _renderer->Mesh()->vertices) vertex.uv1 = {};
}

void FlowDrawer::OnUpdate() {
    if (SDL_GetKeyboardState(nullptr)[SDL_SCANCODE_S])
        StrokeTo(CamerasContainer->WorldCamera().ScreenToWorld({Touch::Pointer(), 0}));
    else
        _pointerPosition.reset();
}

void FlowDrawer::StrokeTo(glm::vec2 place) {
    const glm::vec2 direction = place - std::exchange(_pointerPosition, place).value_or(place);
    if (direction == glm::vec2(0)) return;
    for (Vertex& vertex : _renderer->Mesh()->vertices) {
        const float distance = glm::distance(place, glm::vec2(Object().LocalToWorld(vertex.position)));
        // The brush size is a diameter: at size 200 and power 1, the share is 0.5 at the centre,
        // 0.25 at distance 50 and 0 from 100 on.
        const float share = std::max(0.f, 1 - distance / _brushSize * 2) * _power / 2;
        vertex.uv1 =
            glm::mix(vertex.uv1, glm::vec4(direction * *_directionPower, 0, 0), std::min(share, 1.f));
    }
}

} // namespace Tallow
