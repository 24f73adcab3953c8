/*
 * Pictures of the loading screens: one page goes through the banner images, the other through the
 * ways between town and level. Both open the town with 9 and let a set time pass before a picture,
 * so those times decide which moment of an animation is caught.
 */
#include "tests/driver/Travel.h"
#include "tests/gallery/Gallery.h"
#include "ui/loading/LoadingScreenFactory.h"

namespace Tallow {

GALLERY_PAGE(Postcards) {
    OpenTown(9);
    const auto screen =
        The<LoadingScreenFactory>().Build<LoadingScreenModelWithBanner, LoadingScreenViewWithBanner>();
    // The task is held and not awaited, so the page can swap banners while the screen is still
    // showing.
    const Task<> show = screen->ShowAwaitable();
    PlayFor(1);
    for (const auto& item : The<LoaderWithBannerModelData>().Items)
        for (const BannerItem& image : item.Images) {
            Scenes::FindComponent<LoadingScreenViewWithBanner>()->SetData(image.assetReference);
            PlayFor(0.1);
            Shoot(image.assetReference.Key);
        }
}

GALLERY_PAGE(Hops) {
    OpenTown(9);
    Travel::ToLevel(9);
    Film("to_level", 2.1, 16);
    AwaitBoard();
    Travel::ToTown();
    Film("to_town", 2.1, 16);
    AwaitTown();
    AppScope().Run(LoadMapSceneCommand().ExecuteAsync(The<ISceneIniters>().MapAfterGame(9, false)));
    PlayFor(0.45);
    Shoot("text");
    AwaitTown();
    AppScope().Run(BaseLoadSceneCommandWithProgress(SceneType::Map)
                       .ExecuteAsync(The<ISceneIniters>().MapAfterGame(9, false)));
    PlayFor(0.62);
    Shoot("progress");
}

} // namespace Tallow
