/*
 * Carries a change of scenes from its request until its screen has gone. Start refuses a request
 * while an earlier change hasn't arrived; otherwise it leaves the work to Run in the app's scope
 * and waits only for the activation. Run lets the earlier change finish, takes the given way
 * through Reach, retreats to the welcome scene if that fails, and hides the screen at the end. The
 * next change goes by `_hasArrived` to see whether it may start, and by `_over` to see when it may
 * go on.
 */
#include "ui/loading/SceneChange.h"

#include "framework/container/DIContainerShell.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "framework/logging/CrashReportInit.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/AtlasPage.h"
#include "platform/system/NativeDialog.h"
#include "ui/loading/LockScreenView.h"

namespace Tallow {

/// Bubbles and pointing arrows, and the next loading screen.
constexpr const char* ComingWithoutNotice[] = {"hud", "teaching", "loading"};

// Weak, so that a finished change isn't kept alive; once it is gone, lock() gives null and nothing
// stands before the next one.
static std::weak_ptr<SceneChange> latestChange; // ends with the app's scope

Task<> SceneChange::Start(SceneType target, std::shared_ptr<ISceneIniter> initer, Way way) {
    auto before = latestChange.lock();
    // A change that has arrived but is still hiding its screen doesn't block a new one, which then
    // waits for it in Run.
    if (before && !before->_hasArrived) {
        Log().Info(Format("Dropped the change to {0}: the one to {1} is under way", EnumName(target),
                          EnumName(before->_target)));
        throw CancelledError();
    }
    auto change = std::make_shared<SceneChange>();
    DIContainerShell::BuildUp(*change);
    change->_target = target;
    change->_initer = std::move(initer);
    latestChange = change;
    // Copied before `change` is moved away. The copies share one state, so what Run sets or
    // cancels reaches this one.
    const Completion<> activating = change->_activating;
    AppScope().Run(Run(std::move(change), std::move(before), std::move(way)));
    co_await activating;
}

Task<> SceneChange::Run(std::shared_ptr<SceneChange> change, std::shared_ptr<SceneChange> before, Way way) {
    // Marks the end however Run is left, by return or by exception; otherwise the next change
    // would wait forever.
    const Subscription atEnd([over = change->_over] { over.Set(); });
    if (before) co_await before->_over; // they may share the view
    // Let go here, or the earlier change and its screen model would live as long as this one.
    before = nullptr;
    const Subscription unloads = Scenes::Unloaded.Subscribe(
        [](Scene& scene) { Log().Info("SceneManagerOnSceneUnloaded from: " + scene.Name()); });

    const bool isThere = co_await change->Reach(std::move(way));
    // Matters only if LoadTarget hasn't set it. It comes before the retreat, whose own LoadTarget
    // would otherwise tell the caller that the wanted scene was reached.
    change->_activating.Cancel();
    if (!isThere && !co_await change->Reach(&SceneChange::RetreatToWelcome)) {
        using LocalizationExtensions::Localize;
        NativeDialog::Show(Localize("scene_failed_title"), Localize("scene_failed_message"),
                           {{Localize("scene_failed_button"), Window::Quit}});
        change->_hasArrived = true;
        co_return;
    }
    change->_hasArrived = true;
    Log().Info(Format("OnSceneLoadedAsync from: {0}, to: {1}", EnumName(change->Loader->PrevSceneType),
                      EnumName(change->Loader->CurrentSceneType)));
    for (const char* atlas : ComingWithoutNotice) SpriteAtlas::Load(atlas)->KeepLoaded();
    co_await AtlasPage::KeepShown();
    co_await AtlasPage::Arrive(); // nothing is to pop up in sight
    co_await change->_screen->HideAwaitable();
    co_await AtlasPage::KeepShown(); // not the screen's
}

// Turns whatever a way throws into false, after logging and reporting it, so that Run can decide
// what follows.
Task<bool> SceneChange::Reach(Way way) {
    try {
        // Never released: the lock ends with the scene that is left.
        if (LockScreenView::Exists()) LockScreenView::Instance()->LockInput();
        co_await way(*this);
        co_return true;
    } catch (...) {
        Log().Error(Format("exception while loading scene. _sceneType: {0}, CurrentSceneType: {1}. e: {2}",
                           EnumName(_target), EnumName(Loader->CurrentSceneType),
                           CommonExtensions::Aggregate(std::current_exception())));
        CrashReportInit::TrackException(std::current_exception());
        co_return false;
    }
}

Task<> SceneChange::RetreatToWelcome() {
    _target = SceneType::Welcome;
    _initer = nullptr;
    DIContainerShell::UpdateContainer(SceneType::Welcome);
    // A screen that the failed way has put up is kept and hidden later by Run; the black one is
    // made only if there is none yet.
    if (!_screen) co_await Cover<BlackLoadingScreenModel, BlackLoadingScreenView>();
    co_await LoadTarget();
}

Task<> SceneChange::Cover(std::shared_ptr<ILoadingScreenModel> screen) {
    // Stored before the show starts, so that Run can hide it and a retreat finds it even when the
    // show fails.
    _screen = std::move(screen);
    return _screen->ShowAwaitable();
}

Task<> SceneChange::LoadBeside(SceneType scene, std::shared_ptr<ISceneIniter> initer) {
    co_await Loader->LoadSceneAsync(scene, std::move(initer), LoadMode::Additive);
    co_await Loader->Installation();
}

// Belongs after LoadBeside, when another scene is there to stay. If the previous one isn't found,
// the exception ends the way and leads to the retreat.
Task<> SceneChange::UnloadPrevious() {
    const std::string name = EnumName(Loader->PrevSceneType);
    Log().Info("UnloadSceneAsync prevScene: " + name);
    Scene* previous = Scenes::Find(name);
    if (!previous) throw NotFoundError("exception while unloading scene. prevScene: " + name);
    co_await Scenes::Unload(*previous);
    co_await AtlasPage::KeepShown();
}

Task<> SceneChange::LoadTarget() {
    co_await Loader->DropPreloadedScene();
    Log().Info(Format("LoadSceneAsync sceneType: {0}", EnumName(_target)));
    co_await Loader->LoadSceneAsync(_target, std::move(_initer));
    // Set between the load and the installation: the caller of Start goes on from here, and a
    // later failure no longer reaches it.
    _activating.Set();
    co_await Loader->Installation();
}

} // namespace Tallow
