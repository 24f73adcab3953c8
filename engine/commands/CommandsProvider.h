#pragma once
#include "engine/commands/FieldCommand.h"
#include "platform/core/OrderedMap.h"

#include <deque>

namespace Tallow::QuillEngine {

/// The queues that commands could be told to play in; so far there is only the main one.
enum class QueueTypes { Main = 0, Background = 1 };

/// The field commands of a level as the presentation reads them. There are three stores: the main list,
/// played in order; forced commands, played at once; and triggered ones, which a playing animation fetches by
/// their id.
class ReadableCommands {
public:
    /// Whether the main list is empty; the other stores don't count.
    bool IsFree() const { return _main.empty(); }
    /// Takes the first command of the main list, which must not be empty.
    FieldCommandPtr Dequeue();
    /// Takes the oldest forced command, or none.
    FieldCommandPtr GetForced();
    /// Takes the command that waits for a trigger; none, with an error in the log, when there is none.
    TriggeredCommandPtr TryGetCommand(const std::string& triggerId);
    /// Whether the main list holds such a command; members of composites don't count.
    template <class T>
    bool HasCommandType() const {
        return std::ranges::any_of(_main, [](auto& command) { return command->template Is<T>(); });
    }
    /// Empties the main list.
    void Clear() { _main.clear(); }
    /// Drops everything in all stores: for levels that nobody watches.
    void Reset();

protected:
    std::deque<FieldCommandPtr> _main, _forced;
    /// By game cycle, each in the order of filing.
    OrderedMap<int, std::vector<TriggeredCommandPtr>> _triggered;
};

/// The same as the rules write them.
class CommandsProvider : public ReadableCommands {
public:
    void Enqueue(FieldCommandPtr command) { _main.push_back(std::move(command)); }
    /// Lets the command play together with the last one queued, when that is a parallel command or a removal.
    /// Otherwise, or when it is a slave, it is appended.
    void Insert(FieldCommandPtr command, bool isSlave);
    void AddForced(FieldCommandPtr command) { _forced.push_back(std::move(command)); }
    /// Stores a command until its trigger fires. When one with the same id waits already, both become one:
    /// the new one plays after it when it is a slave, else together with it.
    void AddById(TriggeredCommandPtr command, int cycleId, bool isSlave);
    /// Lets the command play together with the first queued one of type T; without any it is dropped.
    template <class T>
    void DecorateCommand(FieldCommandPtr command) {
        auto found = std::ranges::find_if(_main, [](auto& queued) { return queued->template Is<T>(); });
        if (found != _main.end()) PlayTogether(*found, std::move(command));
    }
    /// The trigger id of the latest command of a game cycle that removes something at a place; empty without
    /// one. What a bonus made doesn't count.
    std::string TryGetTrigger(Index2D index, int cycleId) const;

private:
    static void PlayTogether(FieldCommandPtr& queued, FieldCommandPtr command);
};

} // namespace Tallow::QuillEngine
