#include "match3/board/FieldSizeController.h"

#include "match3/board/IGameWorkedGameFieldView.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

/// The largest share of the world that the board may take.
static constexpr glm::vec2 MaxRatio{1150 / 1920.f, 850 / 1080.f};

void FieldSizeController::Init() {
    SceneObject* field = Scenes::FindTagged("FieldView");
    if (!field) throw NotFoundError("The scene has no board");
    glm::vec2 size = glm::abs(glm::vec2(field->Position())) * 2.f; // the board stands around the scene's middle
    glm::vec2 world(ResolutionManager->WorldWidth(), ResolutionManager->DefaultWorldHeight());
    glm::vec2 excess = size / world / MaxRatio;
    _ratio = std::max({1.f, excess.x, excess.y});

    std::vector<Camera*> cameras{&CamerasContainer->WorldCamera(), &CamerasContainer->ScreenshotCamera()};
    if (auto* board = dynamic_cast<Match3CamerasContainer*>(CamerasContainer.Get()))
        cameras.insert(cameras.end(), {&board->FieldCamera(), &board->ClipCamera()});
    for (Camera* camera : cameras) camera->SetOrthographicSize(camera->OrthographicSize() * _ratio);
}

} // namespace Tallow
