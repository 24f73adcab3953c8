/*
 * Moves the girl and has her speak for the story's level events. Records are read in OnInit, while
 * the queue is built, so the views work from stored values. Speech goes through Say, which SayAt
 * calls for one line after another. Say and OnPause share the flag _isSpeaking, by which Say tells
 * a line that has ended from one that a pause took away.
 */
#include "town/events/CharacterProcessors.h"

#include "town/dialogues/ShowDialogueCommand.h"

namespace Tallow {

Task<> SpeakingLevelEventProcessor::Say(DialogueData line) {
    // If the line ended by itself, the flag is still set and the loop ends. If OnPause cleared it,
    // the loop waits for the pause to pass and says the line again.
    do {
        if (IsPaused()) co_await Until([this] { return !IsPaused(); });
        _isSpeaking = true;
        co_await IShowDialogueCommand::ExecuteAwaitable(line);
    } while (!std::exchange(_isSpeaking, false));
}

void SpeakingLevelEventProcessor::OnPause() {
    BaseLevelEventProcessor::OnPause();
    // The flag is cleared before the event goes out, so Say finds it cleared even if the hiding
    // resumes it at once. With no line on screen, nothing is published.
    if (std::exchange(_isSpeaking, false)) EventsBus::Publish(HideDialogueEvent{.Immediately = true});
}

Task<> SpeakingLevelEventProcessor::SayAt(glm::vec2 feet, std::vector<DialogueData> lines) {
    const glm::vec2 tail = MapCharacter::SpeechPositionAt(feet);
    for (DialogueData& line : lines) {
        line.Position = {tail.x, tail.y};
        co_await Say(line);
    }
}

Task<> SpeakingLevelEventProcessor::MoveGirl(FlippablePosition place, CameraZoom zoom) {
    return Mover->MoveCameraAndSetPositionAwaitable(CharacterType::Girl, zoom, place);
}

void DialogueLevelEventProcessor::OnInit(const DataFields& fields) {
    _zoom = fields.Enum<CameraZoom>(1);
    _line = {.Data = fields[2],
             .Type = fields.Enum<DialogueType>(0),
             .Position = fields.Vector(3),
             .Time = fields.Float(5),
             .ShowCharacter = fields[fields.Count() - 1] == "show"};
    // The depth may be missing, which moves the flip word: with a number in field 6 it is looked
    // for in field 7, otherwise in field 6 itself.
    const std::optional<float> depth = fields.TryFloat(6);
    const size_t flip = depth ? 7 : 6;
    _line.RightOriented = fields.Has(flip) && fields[flip] == "flip";
    _place = {_line.Position.ToVector2(), depth.value_or(0)};
}

Task<> DialogueLevelEventProcessor::ExecuteView() {
    if (_line.Type == DialogueType::None) co_return;
    if (_line.Type == DialogueType::MovieText) {
        co_await Camera->MoveToAwaitable(_place, _zoom, CameraSpeed::Medium);
        co_await Say(_line);
    } else {
        co_await MoveGirl({_place, _line.RightOriented}, _zoom);
        co_await SayAt(_place, {_line});
    }
}

void SetMainCharacterDialoguesProcessor::OnInit(const DataFields& fields) {
    std::vector<DialogueData> lines;
    // Fields are taken in threes, and an incomplete last group is dropped: seven fields give two
    // lines.
    for (size_t first = 0; fields.Has(first + 2); first += 3)
        lines.push_back({.Data = fields[first + 1],
                         .Type = fields.Enum<DialogueType>(first),
                         .Time = fields.Float(first + 2),
                         .NotTutor = true});
    Lines->Init(std::move(lines));
}

void SetCharacterPositionEventProcessor::OnInit(const DataFields& fields) {
    _place = {{fields.Float(0), fields.Float(1), 0}, fields.Has(2) && fields.Bool(2)};
}

} // namespace Tallow
