/*
 * Photographs Hazel on eight levels of the town, with a new start of the game for each, and films
 * her move to another place.
 */
#include "tests/gallery/Gallery.h"
#include "town/hud/task/LevelTaskController.h"
#include "town/map/characters/CharacterMover.h"

namespace Tallow {

GALLERY_PAGE(Levels) {
    for (int level : {1, 4, 7, 9, 12, 15, 18, 21}) {
        Quit();
        OpenTown(level);
        PlayFor(level == 15 ? 5.4 : 1.4); // it is a long way to the wood
        // Odd levels get a tap on her, the even ones show her untouched.
        if (level % 2) TapAt(PointOfPlace(AwaitHazel().CameraPosition()));
        if (level == 12) EventsBus::Publish(ShowLevelTaskEvent{});
        PlayFor(0.6);
        Shoot(Format("{0:00}", level));
    }
}

GALLERY_PAGE(Move) {
    OpenTown(7);
    PlayFor(1);
    const glm::vec3 feet = AwaitHazel().Position();
    const glm::vec2 point = PointOfPlace(feet);
    The<CharacterMover>().SetPositionAsync(CharacterType::Girl, {feet + glm::vec3(80, -20, 0), true});
    // Leaves 160 to the right of her old place, where she comes back.
    FilmArea("vanishes and appears", {point.x - 80, point.y - 40, 240, 220}, 0.6);
}

} // namespace Tallow
