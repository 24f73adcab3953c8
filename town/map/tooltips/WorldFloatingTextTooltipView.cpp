/*
 * Places a floating text so that its whole rise can be seen, then plays its clip. The room it
 * needs is measured in world units, held inside the screen and pushed off the parts of the HUD,
 * and the text moves by the same shift. Its scale follows the camera's zoom in each update. The
 * follower here keeps an object gliding after a given position.
 */
#include "town/map/tooltips/WorldFloatingTextTooltipView.h"

#include "framework/container/DIContainerShell.h"
#include "platform/interface/Image.h"
#include "platform/interface/Layout.h"

namespace Tallow {

REGISTER_COMPONENT(WorldFloatingTextTooltipView);
REGISTER_COMPONENT(ToolipFollower);

void WorldFloatingTextTooltipView::OnCreated() {
    DefaultTooltipView::OnCreated();
    DIContainerShell::BuildUp(*this);
}

void WorldFloatingTextTooltipView::OnShow() {
    constexpr float Rise = 116; // in its clip
    // The scale must be set first: the size and the gap below are multiplied by it.
    OnUpdate();
    // Without this the parent's size might still be that of the old text.
    Layout::Rebuild();
    const glm::vec2 place = Object().Position();
    const glm::vec2 size = (RectTransform::Of(*_messageText->Object().Parent()).Size() + glm::vec2(0, Rise)) *
                           Object().LocalScale().x;
    // The position is the middle of the lower edge, so half the width goes to the left.
    const Rect way{place.x - size.x / 2, place.y, size.x, size.y};
    // Only the shift is added: an area moved from x 10 to 16 moves the text by 6.
    Object().SetPosition({place + MoveIntoSight(way).Min() - way.Min(), 0});
    StartRoutine(PlayAndVanish("ShowTooltip"));
}

Rect WorldFloatingTextTooltipView::MoveIntoSight(Rect area) const {
    const auto inWorld = [this](SceneObject& object) {
        const Rect onScreen = RectTransform::Of(object).WorldArea();
        return Rect::Between(Cameras->UIToWorld({onScreen.Min(), 0}),
                             Cameras->UIToWorld({onScreen.Max(), 0}));
    };
    constexpr float Gap = 16;
    // Growing by a negative amount draws the edges in, which leaves a margin.
    const Rect screen = inWorld(Hud->Object()).Grown(-Gap * Object().LocalScale().x);
    area.x = glm::clamp(area.x, screen.x, screen.Right() - area.width);
    area.y = glm::clamp(area.y, screen.y, screen.Top() - area.height);
    constexpr int Rounds = 3; // a step aside may lead under the next part
    for (int round = 0; round < Rounds; ++round)
        for (const Image* part : Hud->Object().GetAllInChildren<Image>()) {
            const Rect taken = inWorld(part->Object());
            if (!part->IsRunning() || !taken.Overlaps(area)) continue;
            // The part's distances from the four screen edges. On a screen of 1000 by 600, a part
            // centred at (500, 560) is nearest to the top, by 40, so the text goes below it,
            // towards the free middle.
            const glm::vec2 low = taken.Center() - screen.Min(), high = screen.Max() - taken.Center();
            const float edge = std::min({low.x, low.y, high.x, high.y}); // away from which it moves
            if (edge == high.y)
                area.y = taken.y - area.height;
            else if (edge == low.y)
                area.y = taken.Top();
            else
                area.x = edge == low.x ? taken.Right() : taken.x - area.width;
        }
    return area;
}

void WorldFloatingTextTooltipView::OnUpdate() {
    // Twice the default zoom gives twice the scale, so the text looks equally large on the screen.
    Object().SetLocalScale(glm::vec3(Camera->Zoom() / CameraMovementController::DefaultCameraSize));
}

void ToolipFollower::Init(Delegate<glm::vec2()> tooltipPosition) {
    _tooltipPosition = std::move(tooltipPosition);
    // Starts the smoother at the target, so the first move doesn't glide in from elsewhere.
    _positionSmoother.Init({_tooltipPosition(), 0});
}

void ToolipFollower::OnUpdate() {
    // Until Init there is no position to ask for.
    if (_tooltipPosition) Object().SetPosition(_positionSmoother.Smooth({_tooltipPosition(), 0}));
}

} // namespace Tallow
