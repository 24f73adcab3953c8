#include "town/map/tooltips/WorldFloatingTextTooltipView.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

REGISTER_COMPONENT(WorldFloatingTextTooltipView);
REGISTER_COMPONENT(ToolipFollower);

void WorldFloatingTextTooltipView::OnCreated() {
    DefaultTooltipView::OnCreated();
    DIContainerShell::BuildUp(*this);
}

void WorldFloatingTextTooltipView::OnShow() {
    OnUpdate();
    // At the screen's edge it moves in, so that all of it can be read.
    const Rect view = Cameras->WorldUICamera().View();
    const glm::vec2 room = _messageText->Rebuild().textSize * Object().LocalScale().x;
    const float margin = room.x / 2 + view.width * 0.03f, rise = room.y + view.height * 0.12f;
    const glm::vec2 place =
        glm::min(glm::max(glm::vec2(Object().Position()), view.Min() + glm::vec2(margin, 0)),
                 view.Max() - glm::vec2(margin, rise));
    Object().SetPosition({place, 0});
    StartRoutine(PlayAndVanish("ShowTooltip"));
}

void WorldFloatingTextTooltipView::OnUpdate() {
    Object().SetLocalScale(glm::vec3(Camera->Zoom() / CameraMovementController::DefaultCameraSize));
}

void ToolipFollower::Init(Delegate<glm::vec2()> tooltipPosition) {
    _tooltipPosition = std::move(tooltipPosition);
    _positionSmoother.Init({_tooltipPosition(), 0});
}

void ToolipFollower::OnUpdate() {
    if (_tooltipPosition) Object().SetPosition(_positionSmoother.Smooth({_tooltipPosition(), 0}));
}

} // namespace Tallow
