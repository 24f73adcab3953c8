/*
 * Takes a picture of the sign-in dialog of two platforms, each while its sign-in has been started
 * and still waits.
 */
#include "server/social/SignIns.h"
#include "tests/gallery/Gallery.h"

namespace Tallow {

GALLERY_PAGE(Dialogs) {
    Sandbox();
    Boot();
    AwaitWelcome();
    for (SignInPlatform platform : {SignInPlatform::Fb, SignInPlatform::Apple}) {
        Task<LoginResultState> signingIn = The<SignIns>().GetSocialDecorator(platform)->LoginAwaitable();
        PlayFor(1);
        Shoot(EnumName(platform));
    }
}

} // namespace Tallow
