/*
 * Paints the valley around the buildings: its four quarters before and after the town is built,
 * its roads, and the changes that open new ground. ValleyQuarters gives Overgrown and Finished the
 * same four views, so their pictures can be laid side by side. The pages about a change set the
 * camera first and start the change right before Film, to catch its beginning.
 */
#include "tests/driver/WholeTown.h"
#include "tests/gallery/Gallery.h"
#include "town/map/environment/EnvironmentController.h"
#include "town/map/transitions/ObjectsTransitionController.h"

namespace Tallow {
namespace {

// Takes away the roads that lie under the root and puts in the three of one stage, such as
// Map/Roads/road_gardenbed_0. Without the first step the stages would pile up on each other in the
// page Roads.
void LayRoads(BuildingsRoot& root, int stage) {
    for (RoadObject* road : root.Object().GetAllInChildren<RoadObject>()) road->Object().Destroy();
    for (const char* name : {"gardenbed", "poultryyard", "fruitgarden"})
        Instantiate(Format("Map/Roads/road_{0}_{1}", name, stage), &root.Object());
}

const std::pair<const char*, glm::vec2> ValleyQuarters[] = {{"north-west", {-1200, 650}},
                                                            {"north-east", {1200, 650}},
                                                            {"south-west", {-1200, -450}},
                                                            {"south-east", {1200, -450}}};

} // namespace

GALLERY_PAGE(Overgrown) {
    OpenTown(1);
    // The comma makes one statement of both calls, so the loop without braces takes a picture at
    // each place.
    for (const auto& [name, place] : ValleyQuarters) LookAt(place, 1000), Shoot(name);
    LookAt(BuildingType::Gardenbed, 450), Shoot("garden");
    LookAt({1200, 100}, 450), Shoot("bridge");
}

GALLERY_PAGE(Finished) {
    OpenTown(17);
    WholeTown::Build();
    PlayFor(2);
    for (const auto& [name, place] : ValleyQuarters) LookAt(place, 1000), Shoot(name);
    LookAt(BuildingType::Home, 450), Shoot("home");
    LookAt({1700, 1200}, 450), Shoot("waterfall");
    LookAt({-400, -850}, 370), Shoot("pond");
    LookAt({1400, -100}, 450), Shoot("bridge");
    // Night comes last because the renderer stays on for the rest of the page.
    The<ICamerasContainer>().WorldCamera().Object().Get<DayNightFinalRenderer>()->SetEnabled(true);
    LookAt({200, 100}, 700), Shoot("night");
}

GALLERY_PAGE(Woodcutters) {
    OpenTown(13);
    LookAt({-2080, 490}, 370);
    LockerArea& thicket = The<LockersContainer>().Get(BuildingType::Forest);
    LockerArea& works = The<LockerAreaViewsFactory>().Build(BuildingType::Forest);
    const Task<> change = ObjectsTransitionController::Run(thicket.Objects(), works.Objects());
    Film("the road to the wood", 1.6, 8);
}

GALLERY_PAGE(Clearing) {
    OpenTown(16);
    LookAt({-1850, 50}, 450);
    PlayFor(6); // until the wind is up
    The<BuildingBuilder>().UnlockBuilding(BuildingType::Livestock);
    Film("the wood gives way", 2.2, 8);
}

GALLERY_PAGE(Tapped) {
    OpenTown(30);
    const DecorationData scarecrow{BuildingType::Gardenbed, 1};
    // Read from the view, so it needs the open town and follows the scarecrow if the map moves it.
    const glm::vec2 crowsFoe = The<DecorationController>().GetView(scarecrow).Object().Position();
    for (auto [name, place] :
         {std::pair("cherry", glm::vec2(-30, 420)), {"scarecrow", crowsFoe + glm::vec2(0, 80)}}) {
        LookAt(place, 250);
        TapAt(PointOfPlace(place));
        Film(name, 1.1, 8);
    }
}

GALLERY_PAGE(Roads) {
    OpenTown(15);
    LookAt({-2000, 400}, 450), Shoot("work at the wood");
    LookAt({-100, -100}, 370);
    for (int stage = 0; stage < 5; ++stage) {
        LayRoads(The<BuildingsRoot>(), stage);
        Shoot(Format("stage {0}", stage));
    }
}

} // namespace Tallow
