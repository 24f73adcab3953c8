/*
 * Compares the board's size with the share of the world it may fill, and enlarges the view of each
 * camera by the worse excess.
 */
#include "match3/board/FieldSizeController.h"

#include "match3/board/GameWorkedGameFieldView.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

/// The largest share of the world that the board may take.
static constexpr glm::vec2 MaxRatio{1150 / 1920.f, 850 / 1080.f};

void FieldSizeController::Init() {
    SceneObject* object = Scenes::FindTagged("FieldView");
    auto* field = object ? object->Get<GameWorkedGameFieldView>() : nullptr;
    if (!field) throw NotFoundError("The scene has no board");
    glm::vec2 world(ResolutionManager->WorldWidth(), ResolutionManager->DefaultWorldHeight());
    glm::vec2 excess = field->WorldSize() / world / MaxRatio;
    // In a world 1920 wide the limit is 1150, so a frame 1380 wide gives 1.2 and the cameras show
    // 1.2 times as much. The 1 keeps a small board from being zoomed in.
    _ratio = std::max({1.f, excess.x, excess.y});

    std::vector<Camera*> cameras{&CamerasContainer->WorldCamera(), &CamerasContainer->ScreenshotCamera()};
    if (auto* board = dynamic_cast<Match3CamerasContainer*>(CamerasContainer.Get()))
        cameras.insert(cameras.end(), {&board->FieldCamera(), &board->ClipCamera()});
    for (Camera* camera : cameras) camera->SetOrthographicSize(camera->OrthographicSize() * _ratio);
}

} // namespace Tallow
