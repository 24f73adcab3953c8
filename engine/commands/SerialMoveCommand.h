#pragma once
#include "engine/commands/FieldCommands.h"

namespace Tallow::QuillEngine {

/// A field command to be played when a chip has made so many steps of its path. A place wouldn't do: portals
/// can lead a chip past it again.
struct TriggerByPathData {
    size_t Steps = 0;
    FieldCommandPtr Command;
};
/// In the order in which they were attached.
using CommandsByStep = std::vector<TriggerByPathData>;

/// Cuts a move in two after so many steps; one that ends there stays whole.
std::vector<FieldCommandPtr> SplitMoveCommands(const Shared<MoveSlotCommand>& move, size_t steps);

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
    /// Each played after its step; a jump through a portal is one.
    void AddTriggerByPath(CommandsByStep commands) { _byPath = std::move(commands); }

    int Order() const { return _order; }
    int EntryOrder() const { return _entryOrder; }

    Shared<SerialCommand> ToCommand() const;

private:
    std::vector<FieldCommandPtr> _commands;
    FieldCommandPtr _entry, _trigger;
    CommandsByStep _byPath;
    std::string _byTriggerId;
    int _order = 0, _entryOrder = 0;
};

} // namespace Tallow::QuillEngine
