/*
 * Brings up the town without its story, tells when the player may act in it, and turns places of
 * the world into taps. A tap on a place needs the camera there first, because the point on the
 * screen comes from where the world camera stands at that moment.
 */
#include "tests/driver/Driver.h"

#include "app/Application.h"
#include "data/town/BuildingsContainer.h"
#include "platform/interface/Collider.h"
#include "platform/scene/Scenes.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "town/map/MapController.h"
#include "town/map/buildings/BuildingLevelViews.h"
#include "town/map/characters/MapCharacter.h"
#include "ui/loading/LoadingScreenViews.h"

namespace Tallow {

void Driver::OpenTown() {
    Note("Open the town");
    // Has to come before the launch, so that it already listens when the town's first steps begin.
    HushStory();
    Launch([] { Application::ShowTown({}); });
    AwaitTown();
    AwaitHazel();
}

void Driver::OpenTown(int level) {
    Note(Format("Open the town of level {0}", level));
    HushStory();
    Launch([&] { Application::ShowTown(level); });
    AwaitTown();
    AwaitHazel();
}

// Checks the loading screen, the scene and the level's events before it asks for the input system,
// which is resolved only once the town is there. One switched-off kind of input is enough for a
// no.
bool Driver::IsTownFree() {
    if (LoadingScreenViewsRoot::IsCovering()) return false;
    const auto* town = DIContainerShell::GetMainController<MapController>();
    if (Scenes::Active().Name() != EnumName(SceneType::Map) || !town || !town->LevelEventsDone) return false;
    const auto& input = The<InputSystem>();
    return input.IsEnabled() && input.IsMovementActive() && input.ArePointerEventsActive();
}

void Driver::AwaitTown(double seconds) {
    Await("a free town", [&] { return IsTownFree(); }, seconds);
}

MapCharacter& Driver::AwaitHazel(double seconds) {
    MapCharacter& hazel = The<MapCharactersContainer>().Get(CharacterType::Girl);
    Await("Hazel", [&] { return hazel.Visible(); }, seconds);
    return hazel;
}

// The zoom is cut to a whole number, so 350.9 counts as 350. Frames are played until the move
// reports its end, even though it is an immediate one.
void Driver::LookAt(glm::vec2 place, float zoom) {
    constexpr float Blink = 0.001f;
    auto move = The<CameraMovementController>().MoveToAwaitable(place, CameraZoom(int(zoom)),
                                                                CameraSpeed::Immediate, false, Blink);
    Await("the camera", [&] { return move.IsDone(); });
}

void Driver::LookAt(BuildingType building, float zoom) {
    LookAt(The<BuildingsContainer>().GetBuilding(building).CameraPosition(), zoom);
}

glm::vec2 Driver::PointOfPlace(glm::vec2 place) {
    return The<ICamerasContainer>().WorldCamera().WorldToScreen({place, 0});
}

// Tries points 20 units apart from the foot up to the salute's height: from 100 to 150 these are
// 100, 120 and 140. The first whose collider belongs to the building itself is tapped; if there is
// none, the test fails.
void Driver::TapBuilding(BuildingType building) {
    Note("Tap " + EnumName(building));
    LookAt(building);
    const BaseBuildingLevelView& stage = The<BuildingsContainer>().GetBuilding(building).GetLevel();
    // Upwards from its foot, to where nothing stands before it.
    for (glm::vec3 place = stage.Object().Position(); place.y < stage.SalutePosition().Position().y;
         place.y += 20)
        if (Collider* hit = Collider::Find(place); hit && &hit->Object() == &stage.Object())
            return TapAt(PointOfPlace(place));
    Fail("Nothing of " + EnumName(building) + " can be tapped");
}

} // namespace Tallow
