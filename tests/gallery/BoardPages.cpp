#include "engine/rules/AutoPlayer.h"
#include "match3/session/GameController.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

GALLERY_PAGE(Levels) {
    Start(1);
    const auto levels = The<ILevelProvider>().GoalsData;
    for (int level = 1; levels.contains(ILevelProvider::KeyOf(level)); ++level) {
        Quit();
        Start(level);
        PlayFor(2);
        Shoot(Format("{0:000}", level));
    }
}

GALLERY_PAGE(Move) {
    Start(3);
    PlayFor(2);
    Play(QuillEngine::AutoPlayer(Board()).Choose().value());
    Film("", 1.5);
}

} // namespace Tallow
