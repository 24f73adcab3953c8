/*
 * Scales and places the background each frame from the camera's height and the screen's ratio,
 * then lines the objects up with the settings area. Init has to come first, since it brings in the
 * cameras and the sprites.
 */
#include "match3/session/GameBack.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Text.h"

namespace Tallow {

REGISTER_COMPONENT(GameBack);

void GameBack::Init(BuildingType building) {
    DIContainerShell::BuildUp(*this);
    objects->SetSprite(FindSprite(Format("Match3/Background/{0}", EnumName(building))));
    bg->SetSprite(FindSprite(Format("Match3/Background/{0}_txtr", EnumName(building))));
}

// Each frame, since a window can change its shape.
void GameBack::OnLateUpdate() {
    if (!CamerasContainer || !bg->Sprite()) return;
    float height = 2 * CamerasContainer->WorldCamera().OrthographicSize();
    glm::vec2 needed = glm::vec2(height * CamerasContainer->Ratio(), height) / bg->Size();
    // The larger ratio covers both sides: a view of 20 by 10 and a picture of 10 by 10 need 2 and
    // 1, so the scale is 2.
    float scale = std::max(needed.x, needed.y);
    Object().SetLocalScale({scale, scale, 1});
    Object().SetLocalPosition({0, -height / 2, 0});
    bg->Object().SetLocalPosition({0, bg->Size().y / 2, 0});

    const Rect button = settings->WorldArea();
    const float left = CamerasContainer->UIToWorld({button.x, button.y, 0}).x;
    const float width = CamerasContainer->UIToWorld({button.Right(), button.y, 0}).x - left;
    objects->Object().SetPosition({left, -height / 2, 0});
    // Divided by the scale set above, so that it cancels out and the objects keep the button's
    // width.
    objects->Object().SetLocalScale(glm::vec3(width / settings->Size().x / scale));
}

} // namespace Tallow
