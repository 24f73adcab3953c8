#pragma once
#include "data/config/DialogueData.h"
#include "platform/core/Task.h"

#include <stop_token>

namespace Tallow {

/// Asks for a dialogue to be shown.
struct DialogueEvent {
    DialogueData Data;
};
/// Asks for the one on the screen to go, at once or with its closing animation.
struct HideDialogueEvent {
    bool Immediately = false;
};

enum class ShowDialogueResult { HiddenImmediately, HiddenNormaly, Cancelled };

/// The way to let a character of the town speak. All who wait are answered, the oldest first, once the last
/// dialogue has hidden. A token, or the end of the town, ends only the wait.
class IShowDialogueCommand {
public:
    void Execute(const DialogueData& data);
    static Task<ShowDialogueResult> ExecuteAwaitable(DialogueData data, std::stop_token token = {});

    // One after another; the result is that of the last one shown.
    void Execute(std::vector<DialogueData> lines);
    static Task<ShowDialogueResult> ExecuteAwaitable(std::vector<DialogueData> lines,
                                                     std::stop_token token = {});
};

} // namespace Tallow
