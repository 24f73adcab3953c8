/*
 * Registers what a change of scene draws on: the load commands, the loading screens with their
 * root and banners, the music tracks, and the command that reloads the map. Nothing is resolved
 * here.
 */
#include "app/dependencies/LoadingDependencies.h"

#include "app/map/ReloadMapCommand.h"
#include "app/map/SceneIniters.h"
#include "toolkit/audio/music/MusicTracksContainer.h"
#include "ui/loading/LoadingScreenFactory.h"

namespace Tallow {

void BuildSceneChanges(Container& container) {
    container.RegisterSingleton<LoadSceneCommandsContainer>();
    container.RegisterSingleton<LoadingScreenFactory>();
    container.RegisterLazyTemplateObject<LoadingScreenViewsRoot>("LoadingScreenViewsRoot",
                                                                 "LoadingScreenViewsRoot", 0);
    container.RegisterSettingsAsset<LoaderWithBannerModelData>("Settings/LoadingBanners");
    container.RegisterSettingsAsset<MusicTracksContainer>("Settings/MusicTracksContainer");
    // This and the next are registered under their interfaces, so callers need not name the
    // classes behind them.
    container.RegisterSingleton<ISceneIniters, SceneIniters>();
    container.RegisterType<IReloadMapCommand, ReloadMapCommand>();
}

} // namespace Tallow
