/*
 * Turns the first press into a change of scene: the token is refreshed, black covers the screen,
 * the film plays on a first visit, and the preloaded map takes over. The work runs in the
 * application's scope, not the button's, because the scene that holds the button ends on the way.
 */
#include "app/welcome/PlayButton.h"

#include "app/map/BaseMapIniter.h"
#include "framework/core/RunningStep.h"
#include "framework/core/TestRunnerManager.h"
#include "ui/loading/LockScreenView.h"

namespace Tallow {

REGISTER_COMPONENT(PlayButton);

void PlayButton::OnCreated() {
    Object().Get<CustomButton>()->AddListener(Bind(this, &PlayButton::PlayButtonListener));
}

void PlayButton::PlayButtonListener() {
    if (std::exchange(_isPressed, true)) return;
    // The dependencies are filled in at the press, before RefreshToken reads FbDecorator.
    DIContainerShell::BuildUp(*this);
    _canvasGroup->SetBlocksRaycasts(false);
    AppScope().Run(
        SceneChange::Start(SceneType::Map, nullptr, [button = Handle<PlayButton>(this)](auto& change) {
            return EnterTown(change, button);
        }));
}

Task<> PlayButton::EnterTown(SceneChange& change, Handle<PlayButton> button) {
    co_await button->RefreshToken();
    co_await change.Cover<BlackLoadingScreenModel, BlackLoadingScreenView>();
    if (button->welcomeIniter->IsFirstVisit() && !TestRunnerManager::Instance().IsActive)
        co_await button->PlayFilm();

    // A change locks the scene that it leaves, but the only lock screen here is the town's.
    LockScreenView::Instance()->UnlockInput();
    RunningStep step("Showing Map");
    co_await change.Loader->SwitchToPreloadScene(std::make_shared<BaseMapAfterWelcomeIniter>());
}

// Only a signed-in player without the friends permission needs this. A failure is reported and
// swallowed, so the town opens all the same; PlayFilm does likewise.
Task<> PlayButton::RefreshToken() try {
    if (FbDecorator->IsLoggedIn() && !FbDecorator->CheckFriendsPermission())
        co_await FbDecorator->RefreshTokenAwaitable();
} catch (...) {
    ReportError(std::current_exception(), "Refreshing the token");
}

Task<> PlayButton::PlayFilm() try {
    RunningStep step("The film");
    welcomeIniter->StopPlayingSound();
    co_await videoPlayerIniter->PlayVideo();
} catch (...) {
    ReportError(std::current_exception(), "The film");
}

} // namespace Tallow
