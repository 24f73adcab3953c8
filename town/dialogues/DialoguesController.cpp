/*
 * Turns dialogue events into one running dialogue: a request builds a model and runs its display,
 * and the display's end, a tap or a hide event starts its closing, after which those who wait are
 * told. `_course` holds the display or the closing, so it is cleared before the other phase
 * starts. `_dialogue` stays set until the closing is done, and its Hiding() tells the two phases
 * apart.
 */
#include "town/dialogues/DialoguesController.h"

#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/state/UserDataContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "toolkit/input/BasicInputGesters.h"
#include "town/map/MapController.h"
#include "town/map/decorations/DecorationController.h"

namespace Tallow {

DialoguesController::DialoguesController()
    : UserData(this), BasicInputGesters(this), Analytics(this), Decorations(this) {}

void DialoguesController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void DialoguesController::OnStart() {
    _requests = EventsBus::Listen<DialogueEvent>(Bind(this, &DialoguesController::Show));
    _hideRequests = EventsBus::Listen<HideDialogueEvent>(
        [this](const HideDialogueEvent& event) { Hide(event.Immediately); });
}

void DialoguesController::OnStop() {
    _requests.End();
    _hideRequests.End();
    _skipTap.End();
    _course.Clear();
}

void DialoguesController::Show(const DialogueEvent& event) {
    if (_dialogueActive || Decorations->IsDecorPanelShowing()) {
        if (!_dialogue) DispatchBubblingEvent(HideDialogEvent(true)); // no hide would come to end the wait
        return;
    }
    // Those who waited for the replaced dialogue hear nothing yet: the hide of the new one answers
    // them, or the catch below if no model can be built.
    const bool replaces = Dismiss();
    try {
        _dialogue = DialogueModelsFactory::Build(event.Data, UserData->playerData.PlayerName());
    } catch (...) {
        if (replaces) DispatchBubblingEvent(HideDialogEvent(true));
        throw;
    }
    _dialogueActive = event.Data.NotTutor;
    _shownKey = event.Data.Data;
    _showDialogTime = ServerTime::ToUnixTimeSeconds();
    // A MovieText dialogue gets no tap here, so a tap doesn't close it as a whole.
    if (event.Data.Type != DialogueType::MovieText)
        _skipTap = BasicInputGesters->OnPointerDown.Subscribe([this] { Hide(false); });
    _course.Run(Display(_dialogue));
}

bool DialoguesController::Dismiss() {
    if (!_dialogue) return false;
    if (!_dialogue->Hiding()) LogShown();
    _skipTap.End();
    _course.Clear();
    std::exchange(_dialogue, nullptr)->Dismiss();
    return true;
}

Task<> DialoguesController::Display(std::shared_ptr<IDialogueModel> dialogue) {
    try {
        co_await dialogue->ShowAwaitable();
    } catch (...) { // those who wait are answered all the same
        ReportError(std::current_exception(), "A dialogue");
    }
    // Last, because Hide clears the scope in which this very task runs.
    Hide(false);
}

void DialoguesController::Hide(bool immediately) {
    LogShown();
    if (!_dialogue || _dialogue->Hiding()) return;
    _skipTap.End();
    _course.Clear();
    _course.Run(Close(_dialogue, immediately));
}

Task<> DialoguesController::Close(std::shared_ptr<IDialogueModel> dialogue, bool immediately) {
    co_await dialogue->HideAwaitable(immediately);
    // Both are reset before the event goes out, so a listener that asks for the next dialogue at
    // once isn't refused by Show.
    _dialogue = nullptr;
    _dialogueActive = false;
    DispatchBubblingEvent(HideDialogEvent(immediately));
}

void DialoguesController::LogShown() {
    if (!_shownKey.empty())
        Analytics->LogDialogShowEvent(_shownKey, ServerTime::ToUnixTimeSeconds() - _showDialogTime);
}

} // namespace Tallow
