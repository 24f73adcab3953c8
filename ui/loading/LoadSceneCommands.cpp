/*
 * Picks, for each kind of command, the way in which a SceneChange covers the display and loads its
 * target. A command hands its scene type, the initer and one of the ways below to
 * SceneChange::Start, so nothing of the command is needed once the change runs. Whatever a way
 * throws is caught by the change, which then retreats to the welcome scene.
 */
#include "ui/loading/LoadSceneCommands.h"

#include "framework/container/DIContainerShell.h"
#include "ui/loading/LoadingIniter.h"

namespace Tallow {
namespace {

Task<> BehindBlack(SceneChange& change) {
    DIContainerShell::UpdateContainer(SceneType::Welcome);
    co_await change.Cover<BlackLoadingScreenModel, BlackLoadingScreenView>();
    co_await change.LoadTarget();
}

Task<> BehindText(SceneChange& change) {
    co_await change.Cover<LoadingScreenModelWithText, LoadingScreenViewWithText>();
    co_await change.LoadTarget();
}

Task<> BehindProgress(SceneChange& change) {
    const auto screen =
        change.Screens->BuildWithData<LoadingScreenModelWithProgress, LoadingScreenViewWithProgress>(0.f);
    co_await change.Cover(screen);
    Task<> load = change.LoadTarget();
    // The load runs beside this loop, which looks at it once a frame. The bar never goes back:
    // readings of 0.4, 0.3 and 0.6 show 0.4, 0.4 and 0.6.
    for (float reached = 0; !load.IsDone(); co_await NextFrame())
        screen->SetData(reached = std::max(reached, change.Loader->Progress()));
    // It is done by now; awaiting it passes on its failure, so that the bar isn't filled for a
    // load that failed.
    co_await load;
    screen->SetData(1);
}

SceneChange::Way BehindBannerOf(BuildingType building) {
    using Passage = LoadingIniter<LoadingScreenModelWithBanner, LoadingScreenViewWithBanner, BuildingType>;
    // The building is copied into the way, which is called after this function has returned.
    return [building](SceneChange& change) { return Passage::Pass(change, building); };
}

} // namespace

Task<> LoadWelcomeSceneCommand::ExecuteAsync(std::shared_ptr<ISceneIniter> initer) {
    return SceneChange::Start(sceneType, std::move(initer), BehindBlack);
}

Task<> BaseLoadSceneCommandWithText::ExecuteAsync(std::shared_ptr<ISceneIniter> initer) {
    return SceneChange::Start(sceneType, std::move(initer), BehindText);
}

Task<> BaseLoadSceneCommandWithProgress::ExecuteAsync(std::shared_ptr<ISceneIniter> initer) {
    return SceneChange::Start(sceneType, std::move(initer), BehindProgress);
}

Task<> BaseLoadSceneCommandWithBanner::ExecuteAsync(std::shared_ptr<ISceneIniter> initer) {
    return SceneChange::Start(sceneType, std::move(initer), BehindBannerOf(BuildingType::None));
}

void BaseLoadSceneCommandWithBanner::ExecuteAsyncWithData(BuildingType building,
                                                          std::shared_ptr<ISceneIniter> sceneIniter) {
    // The caller gets no task, so the app's scope keeps this one going, and the caller isn't told
    // when the change is dropped.
    AppScope().Run(SceneChange::Start(sceneType, std::move(sceneIniter), BehindBannerOf(building)));
}

} // namespace Tallow
