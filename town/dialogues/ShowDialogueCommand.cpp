/*
 * Publishes dialogue requests and lets callers wait for the hide. The answer comes through the
 * town's OnDialogHidden, which carries no dialogue, so a waiter takes the first hide it hears.
 * Lists go through the same wait, line by line.
 */
#include "town/dialogues/ShowDialogueCommand.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Waits.h"
#include "town/map/MapController.h"

namespace Tallow {

void IShowDialogueCommand::Execute(const DialogueData& data) { EventsBus::Publish(DialogueEvent{data}); }

void IShowDialogueCommand::Execute(std::vector<DialogueData> lines) {
    AppScope().Run(AsTask(ExecuteAwaitable(std::move(lines))));
}

Task<ShowDialogueResult> IShowDialogueCommand::ExecuteAwaitable(DialogueData data, std::stop_token token) {
    using enum ShowDialogueResult;
    const Handle<MapController> town = DIContainerShell::GetMainController<MapController>();
    if (!town) co_return Cancelled;

    std::optional<ShowDialogueResult> result;
    // Subscribed before publishing, since a refused request can be answered within Publish itself.
    const Subscription hidden = town->OnDialogHidden.Subscribe([&](bool isImmediately) {
        result = result.value_or(isImmediately ? HiddenImmediately : HiddenNormaly);
    });
    EventsBus::Publish(DialogueEvent{std::move(data)});

    const auto isOver = [&] {
        return result || token.stop_requested() || !town || town->State() == ControllerState::Disposed;
    };
    if (!isOver()) co_await Until(isOver);
    // A stopped token outranks a result that has come; a town that ended without one also gives
    // Cancelled.
    co_return token.stop_requested() ? Cancelled : result.value_or(Cancelled);
}

Task<ShowDialogueResult> IShowDialogueCommand::ExecuteAwaitable(std::vector<DialogueData> lines,
                                                                std::stop_token token) {
    // This is also the result of an empty list. HiddenImmediately doesn't break the loop, so the
    // next line still follows.
    auto result = ShowDialogueResult::HiddenNormaly;
    for (const DialogueData& line : lines) {
        result = co_await ExecuteAwaitable(line, token);
        if (result == ShowDialogueResult::Cancelled) break;
    }
    co_return result;
}

} // namespace Tallow
