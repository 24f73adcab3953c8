/*
 * Weaves commands tied to steps of a chip's path into its list of moves, cutting a move where a
 * command falls in its middle. `ToCommand` places the commands by step first, then the entry at
 * the front and the trigger at the back, so those two stay outermost.
 */
#include "engine/commands/SerialMoveCommand.h"

#include "platform/core/QLog/LogManager.h"

#include <ranges>

namespace Tallow::QuillEngine {

// `steps` must be at least 1, because the second half starts at the last place of the first. A
// path of 5 cut at 2 gives moves of 2 and 3 places; activation and entry order stay with the
// first.
std::vector<FieldCommandPtr> SplitMoveCommands(const Shared<MoveSlotCommand>& move, size_t steps) {
    auto& path = move->IntermediateIndexes;
    if (steps >= path.size()) return {move};
    auto cut = path.begin() + std::ptrdiff_t(steps);
    auto first = MakeMove(move->CreationIndex, move->SlotIndex, {path.begin(), cut}, move->Order);
    first->WithActivate = move->WithActivate;
    first->EntryOrder = move->EntryOrder;
    return {first, MakeMove(move->CreationIndex, first->TargetIndex(), {cut, path.end()}, 0)};
}

SerialMoveCommand::SerialMoveCommand(std::vector<FieldCommandPtr> commands) : _commands(std::move(commands)) {
    if (_commands.empty()) return;
    if (auto* move = _commands.front()->As<MoveSlotCommand>()) {
        _order = move->Order;
        _entryOrder = move->EntryOrder;
    }
}

/// Puts a command right after a step of the chip, before whatever else is played there.
static void InsertAfter(std::vector<FieldCommandPtr>& commands, size_t steps,
                        const FieldCommandPtr& command) {
    // With steps 7, a move of 5 places leaves 2 to count. Cutting the next move at 2 leaves `at`
    // on its first half, and the loop's increment brings it to the gap. Running out of commands
    // first drops the command with a warning.
    auto at = commands.begin();
    for (; steps > 0; ++at) {
        if (at == commands.end()) return Log().Warn("Can't insert triggersByPathData command");
        if (Shared<MoveSlotCommand> move = (*at)->As<MoveSlotCommand>()) {
            auto parts = SplitMoveCommands(move, steps);
            at = commands.insert(commands.erase(at), parts.begin(), parts.end());
            steps -= std::min(steps, move->IntermediateIndexes.size());
        } else if ((*at)->Is<PortalOutCommand>()) {
            --steps;
        }
    }
    commands.insert(at, command);
}

Shared<SerialCommand> SerialMoveCommand::ToCommand() const {
    auto serial = Make<SerialCommand>(_commands, _byTriggerId);
    auto& commands = serial->Commands;
    // Going backwards keeps the attached order: for A and B after the same step, B goes in first,
    // then A before it.
    for (auto& [steps, command] : std::views::reverse(_byPath)) InsertAfter(commands, steps, command);
    if (_entry) commands.insert(commands.begin(), _entry);
    if (_trigger) commands.push_back(_trigger);
    return serial;
}

} // namespace Tallow::QuillEngine
