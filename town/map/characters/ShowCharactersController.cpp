/*
 * Shows and hides characters on request and, once the level events are done, around windows. The
 * girl starts out hidden; from `OnLevelEventsDone` on, an opening window hides her and a closing
 * one brings her back. `OnDispose` ends these subscriptions.
 */
#include "town/map/characters/ShowCharactersController.h"

#include "framework/container/DIContainerShell.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

void ShowCharactersController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void ShowCharactersController::OnStart() {
    _requests = EventsBus::Listen<ShowCharacterEvent>(Bind(this, &ShowCharactersController::Execute));
    // The event's defaults fill in the rest: the girl, without a walking animation.
    Execute({.Value = false});
}

void ShowCharactersController::OnLevelEventsDone() {
    _windowOpens = EventsBus::Listen<OpenWindowEvent>([this] { Execute({.Value = false}); });
    _windowCloses = EventsBus::Listen<CloseWindowEvent>([this] { Execute({.Value = true}); });
}

void ShowCharactersController::OnDispose() {
    _requests.End();
    _windowOpens.End();
    _windowCloses.End();
}

void ShowCharactersController::Execute(const ShowCharacterEvent& event) {
    MapCharacter& character = Characters->Get(event.CharacterType);
    if (event.Value) return character.Show();
    character.Hide();
    // Reached only when hiding, as showing has returned above. The animation is started without
    // waiting, so it runs while she vanishes.
    if (event.Type == ShowCharacterAnimationType::Walking)
        Animations->ExecuteAsync<SingleTimeSkeletonClipPlayer>(event.CharacterType,
                                                               MapCharacterAnimationType::Walking);
}

Task<> HideCharacterCommand::ExecuteAwaitable(std::stop_token) {
    DIContainerShell::BuildUp(*this);
    co_await Characters->Get(data).HideAwaitable();
}

} // namespace Tallow
