#pragma once
#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "match3/session/Match3Initer.h"
#include "tests/driver/Driver.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/loading/LoadSceneCommands.h"

/// The ways between town and level, behind their banners but without the windows that lead there.
namespace Tallow::Travel {

inline void ToLevel(const LevelStart& start) {
    LoadMatch3SceneWithBannerCommand().ExecuteAsyncWithData(start.Building,
                                                            std::make_shared<Match3Initer>(start));
}
inline void ToLevel(int level) { ToLevel(LevelStart::Of(level)); }

/// As after a level that wasn't won.
inline void ToTown() {
    LoadMapSceneWithBannerCommand().ExecuteAsyncWithData(
        AppModel::ObjectsType,
        DIContainerShell::Container().Resolve<ISceneIniters>()->MapAfterGame(AppModel::Level, false));
}

/// From the town into a new visit of it, until that is seen.
inline void Revisit(Driver& driver) {
    const Handle<Scene> before = &Scenes::Active();
    ToTown();
    driver.Await("the town to be left", [&] { return !before; });
    driver.AwaitScene(SceneType::Map);
}

} // namespace Tallow::Travel
