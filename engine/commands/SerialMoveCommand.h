#pragma once
#include "engine/commands/FieldCommands.h"

namespace Tallow::QuillEngine {

/// Field commands to be played when a chip passes a place, in the order in which they were attached.
using CommandsByIndex = std::vector<std::pair<Index2D, FieldCommandPtr>>;

/// Cuts a move in two where it passes a place on its path; a move that ends there stays whole.
std::vector<FieldCommandPtr> SplitMoveCommands(const Shared<MoveSlotCommand>& move, Index2D index);

/// Builds the one serial command that plays all of a chip's move.
class SerialMoveCommand {
public:
    explicit SerialMoveCommand(std::vector<FieldCommandPtr> commands);

    /// Played before everything else.
    void AddEntry(FieldCommandPtr command) { _entry = std::move(command); }
    /// Played after everything else.
    void AddTrigger(FieldCommandPtr command) { _trigger = std::move(command); }
    /// The trigger that the whole move waits for.
    void AddByTrigger(std::string triggerId) { _byTriggerId = std::move(triggerId); }
    /// Each played when the chip passes its place.
    void AddTriggerByPath(CommandsByIndex commands) { _byPath = std::move(commands); }

    int Order() const { return _order; }
    int EntryOrder() const { return _entryOrder; }

    Shared<SerialCommand> ToCommand() const;

private:
    std::vector<FieldCommandPtr> _commands;
    FieldCommandPtr _entry, _trigger;
    CommandsByIndex _byPath;
    std::string _byTriggerId;
    int _order = 0, _entryOrder = 0;
};

} // namespace Tallow::QuillEngine
