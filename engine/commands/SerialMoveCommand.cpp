#include "engine/commands/SerialMoveCommand.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

static constexpr auto& Log = QLog::LoggerOf<"SerialMoveCommand">;

std::vector<FieldCommandPtr> SplitMoveCommands(const Shared<MoveSlotCommand>& move, Index2D index) {
    if (index == move->TargetIndex()) return {move};
    auto first = MakeMove(move->CreationIndex, move->SlotIndex, {}, move->Order);
    first->WithActivate = move->WithActivate;
    first->EntryOrder = move->EntryOrder;
    auto second = MakeMove(move->CreationIndex, index, {}, 0);
    for (Index2D step : move->IntermediateIndexes)
        (step.y <= index.y ? first : second)->IntermediateIndexes.push_back(step);
    return {first, second};
}

SerialMoveCommand::SerialMoveCommand(std::vector<FieldCommandPtr> commands) : _commands(std::move(commands)) {
    if (_commands.empty()) return;
    if (auto* move = _commands.front()->As<MoveSlotCommand>()) {
        _order = move->Order;
        _entryOrder = move->EntryOrder;
    }
}

namespace {
/// Puts a command where the chip passes a place, if this part of its move does; tells whether it did.
bool PlaceInto(std::vector<FieldCommandPtr>& commands, size_t part, Index2D index,
               const FieldCommandPtr& command) {
    auto at = commands.begin() + std::ptrdiff_t(part);
    if (auto* move = (*at)->As<MoveSlotCommand>()) {
        if (move->SlotIndex == index) {
            commands.insert(at, command);
            return true;
        }
        if (std::ranges::find(move->IntermediateIndexes, index) == move->IntermediateIndexes.end())
            return false;
        auto halves = SplitMoveCommands(move, index);
        halves.insert(halves.begin() + 1, command);
        commands.insert(commands.erase(at), halves.begin(), halves.end());
        return true;
    }
    if (auto* out = (*at)->As<PortalOutCommand>(); out && out->Index == index) {
        commands.insert(at + 1, command);
        return true;
    }
    if (auto* in = (*at)->As<PortalInCommand>(); in && in->From == index) {
        *at = Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{command, *at});
        return true;
    }
    return false;
}

/// Puts the members of serial commands in their place. Only in the chip's own row does a trigger play beside
/// what follows; at the head of an inner one it would hold the chip until all that it sets off is over, and
/// that may be waiting for the chip to make room.
void Flatten(std::vector<FieldCommandPtr>& commands) {
    for (auto at = commands.begin(); at != commands.end();) {
        if (Shared<SerialCommand> serial = (*at)->As<SerialCommand>())
            at = commands.insert(commands.erase(at), serial->Commands.begin(), serial->Commands.end());
        else
            ++at;
    }
}
} // namespace

Shared<SerialCommand> SerialMoveCommand::ToCommand() const {
    auto serial = Make<SerialCommand>(_commands, _byTriggerId);
    auto& commands = serial->Commands;
    for (auto& [index, command] : _byPath)
        for (size_t part = 0; part < commands.size() && !PlaceInto(commands, part, index, command); ++part)
            Log().Warn("Can't insert triggersByPathData command");
    Flatten(commands);
    if (_entry) commands.insert(commands.begin(), _entry);
    if (_trigger) commands.push_back(_trigger);
    return serial;
}

} // namespace Tallow::QuillEngine
