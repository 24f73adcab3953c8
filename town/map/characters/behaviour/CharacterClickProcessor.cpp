/*
 * Opens the girl to taps one second after a DialogueCompletionEvent, and from then on answers with
 * a random line at her place.
 */
#include "town/map/characters/behaviour/CharacterClickProcessor.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/map/characters/MapCharacter.h"

namespace Tallow {

CharacterClickProcessor::CharacterClickProcessor() : ShowDialogue(this) {
    DIContainerShell::BuildUp(*this);
    _storyEnds = EventsBus::Listen<DialogueCompletionEvent>([this] { _tasks.Run(BeginToAnswer()); });
}

Task<> CharacterClickProcessor::BeginToAnswer() {
    co_await RealMilliseconds(1000);
    _dialogueEventFinished = true;
}

void CharacterClickProcessor::OnClick(CharacterType type) {
    const int count = int(Lines->Dialogues().size());
    if (!_dialogueEventFinished || type != CharacterType::Girl || count == 0) return;
    const int pick = Random::Looks().Next(count);
    // A repeated pick moves on by one: of 3 lines, 2 after 2 becomes 0. A single line does repeat,
    // as (0 + 1) % 1 is 0.
    _lastDialogueIndex = pick == _lastDialogueIndex ? (pick + 1) % count : pick;

    // A copy, so that the position isn't written into the stored line.
    DialogueData line = Lines->Dialogues()[size_t(_lastDialogueIndex)];
    line.Position = MapCharacter::SpeechPositionAt(Positions->GetPosition(type));
    ShowDialogue->Execute(line);
}

} // namespace Tallow
