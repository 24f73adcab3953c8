/*
 * Keeps the field commands between the rules that write them and the presentation that takes them.
 * Taking a command removes it from its store. Commands meant to play at the same moment are joined
 * into composites on the way in, so the reader gets one command for one place in the queue or one
 * trigger id.
 */
#include "engine/commands/CommandsProvider.h"

#include "engine/commands/FieldCommands.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

FieldCommandPtr ReadableCommands::Dequeue() {
    if (_main.empty()) throw InvalidOperationError("There is no command to dequeue");
    auto command = std::move(_main.front());
    _main.pop_front();
    return command;
}

FieldCommandPtr ReadableCommands::GetForced() {
    if (_forced.empty()) return nullptr;
    auto command = std::move(_forced.front());
    _forced.pop_front();
    return command;
}

TriggeredCommandPtr ReadableCommands::TryGetCommand(const std::string& triggerId) {
    for (auto& [cycle, commands] : _triggered) {
        auto found = std::ranges::find(commands, triggerId, &ITriggeredCommand::TriggeredId);
        if (found == commands.end()) continue;
        // Moved out before the erasure destroys its slot. The loop ends here, as the containers
        // have changed.
        auto command = std::move(*found);
        commands.erase(found);
        // Empty cycles are removed. The key is copied, because the reference points into the entry
        // being erased.
        if (commands.empty()) _triggered.erase(int(cycle));
        return command;
    }
    Log().Error("Can't find triggeredCommands with id = " + triggerId);
    return nullptr;
}

void CommandsProvider::PlayTogether(FieldCommandPtr& queued, FieldCommandPtr command) {
    // A parallel command grows in place; anything else is replaced in its slot by a new one that
    // holds both.
    if (auto* parallel = queued->As<ParallelCommand>())
        parallel->Add(std::move(command));
    else
        queued = Make<ParallelCommand>(std::initializer_list<FieldCommandPtr>{queued, std::move(command)});
}

void CommandsProvider::Insert(FieldCommandPtr command, bool isSlave) {
    // After a removal, A and then B give one parallel command of removal, A and B: the first join
    // leaves a parallel command at the back, which B joins too.
    bool joins = !isSlave && !_main.empty() &&
                 (_main.back()->Is<ParallelCommand>() || _main.back()->Is<DestroyItemsCommand>());
    if (joins)
        PlayTogether(_main.back(), std::move(command));
    else
        Enqueue(std::move(command));
}

namespace {
/// One composite of both: composites of the same kind are joined, not nested.
template <class Composite>
TriggeredCommandPtr Merge(const TriggeredCommandPtr& first, const TriggeredCommandPtr& second) {
    // Builds a new composite and leaves both inputs unchanged. A serial of a and b merged with
    // slave c gives a, b, c; a parallel of a and b becomes the first step of a serial, with c as
    // the second.
    auto merged = Make<Composite>();
    merged->TriggeredId = first->TriggeredId;
    for (auto& part : {first, second}) {
        if (auto* same = part->template As<Composite>())
            merged->AddRange(same->Commands);
        else
            merged->Add(part);
    }
    return merged;
}
} // namespace

void CommandsProvider::AddById(TriggeredCommandPtr command, int cycleId, bool isSlave) {
    // Searches all cycles, the latest first. A merged command stays where it was filed: an id
    // waiting in cycle 3 stays there when more is added for cycle 5.
    for (auto cycle = _triggered.end(); cycle != _triggered.begin();) {
        auto& commands = (--cycle)->second;
        for (size_t i = commands.size(); i-- > 0;) {
            if (commands[i]->TriggeredId != command->TriggeredId) continue;
            commands[i] = isSlave ? Merge<SerialCommand>(commands[i], command)
                                  : Merge<ParallelCommand>(commands[i], command);
            return;
        }
    }
    _triggered[cycleId].push_back(std::move(command));
}

std::string CommandsProvider::TryGetTrigger(Index2D index, int cycleId) const {
    auto* commands = _triggered.TryGet(cycleId);
    if (!commands) return {};
    for (size_t i = commands->size(); i-- > 0;) {
        const auto& command = (*commands)[i];
        auto byBonus = [](auto* composite) { return composite && composite->ByBonus; };
        // Skips composites made by a bonus, so an older command at the same place can still be
        // found.
        if (byBonus(command->As<ParallelCommand>()) || byBonus(command->As<SerialCommand>())) continue;
        if (command->HasIndex(index)) return command->TriggeredId;
    }
    return {};
}

void ReadableCommands::Reset() {
    _main.clear();
    _forced.clear();
    _triggered.clear();
}

} // namespace Tallow::QuillEngine
