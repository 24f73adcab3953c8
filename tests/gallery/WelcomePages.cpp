/*
 * Follows the game from Boot to the welcome screen, with the consent, the saving of progress and
 * the refusals for an old version or a ban. What the sandbox shall answer is set before Boot, as
 * the start already depends on it.
 */
#include "tests/driver/TestSandbox.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

GALLERY_PAGE(Title) {
    PreparePlayer(1);
    Sandbox().Hold("", 2);
    Boot();
    PlayFor(1.5);
    Shoot("loading");
    AwaitWelcome();
    Shoot("ready");
    Tap("SaveProgress");
    AwaitWindow<SaveProgressWindowModel>();
    Shoot("save");
    Tap("Frame/Hedgerow");
    Answer("Robin");
    PlayFor(1);
    Shoot("signed_in");
}

GALLERY_PAGE(FirstStart) {
    Boot();
    PlayFor(0.5);
    Shoot("consent");
    AwaitWelcome();
    Tap("WelcomeMenu/Play");
    Film("film", 14, 28);
}

GALLERY_PAGE(Refusals) {
    PreparePlayer(1);
    Sandbox().TellLastVersion("99.0.0");
    Boot();
    AwaitWindow<UpdateAppWindowModel>();
    Shoot("update");
    Quit();
    AllowServerErrors();
    Sandbox().Ban();
    Boot();
    AwaitWindow<UserBannedWindowModel>();
    Shoot("banned");
}

} // namespace Tallow
