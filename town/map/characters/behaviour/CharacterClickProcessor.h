#pragma once
#include "data/config/DialogueData.h"
#include "platform/core/Task.h"
#include "town/map/characters/CharacterPositions.h"

namespace Tallow {

class IShowDialogueCommand;

/// What the girl has to say at this level when she is tapped.
class MainCharacterDialoguesContainer {
public:
    void Init(std::vector<DialogueData> dialogues) { _dialogues = std::move(dialogues); }
    const std::vector<DialogueData>& Dialogues() const { return _dialogues; }

private:
    std::vector<DialogueData> _dialogues;
};

/// Answers a tap on the girl with one of her lines, never with that of the tap before. It begins a second
/// after the story has fallen silent, so that a tap meant to skip its last line doesn't count.
class CharacterClickProcessor : public IDependent {
public:
    CharacterClickProcessor();
    void OnClick(CharacterType type);

private:
    Task<> BeginToAnswer();

    Dependency<IShowDialogueCommand> ShowDialogue;
    Dependency<MainCharacterDialoguesContainer> Lines{this};
    Dependency<CharacterPositionDataProvider> Positions{this};

    bool _dialogueEventFinished = false;
    int _lastDialogueIndex = -1;
    Subscription _storyEnds;
    TaskScope _tasks;
};

} // namespace Tallow
