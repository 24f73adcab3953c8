#pragma once
#include "engine/commands/FieldCommands.h"
#include "match3/board/IGameWorkedGameFieldView.h"

#include <memory>

namespace Tallow {

/// Plays one field command on the board, over one or more frames. It is made, started, and then stepped once a frame
/// until it is done; then it is closed once, and dropped. A work of a forced command is only started.
class IFieldWork {
public:
    virtual ~IFieldWork() = default;
    /// Begins the job. What can be done at once is done here.
    virtual void Start() {}
    virtual bool IsDone() const = 0;
    virtual void Process() {}
    virtual void Close() {}
    /// Its type, for the log.
    virtual std::string ToString() const;
};

/// A work that can hold back its further steps.
class IPausable {
public:
    virtual void Pause() = 0;
    virtual void Resume() = 0;

protected:
    ~IPausable() = default;
};

/// The base of all works. Motions and waits that may outlive the work run in the board's `PlaybackTasks()`, and hold
/// the work with `shared_from_this()`.
class BaseFieldWork : public IFieldWork, public std::enable_shared_from_this<BaseFieldWork> {
public:
    explicit BaseFieldWork(IGameWorkedGameFieldView& gameField) : _gameField(gameField) {}
    bool IsDone() const override { return _isDone; }

protected:
    IGameWorkedGameFieldView& _gameField;
    bool _isDone = false;
};

/// The base of works that move chips into cells in the order that the engine decided.
class BaseMoveFieldWork : public BaseFieldWork {
protected:
    using BaseFieldWork::BaseFieldWork;
    /// The cell is empty, and this chip is the next to enter.
    bool IsSlotReady(Index2D index, int creationIndex) const;
    /// Nothing in the cell holds chips back.
    bool IsCellReady(Index2D index) const;
    bool IsAllReady(Index2D index, int creationIndex) const {
        return IsSlotReady(index, creationIndex) && IsCellReady(index);
    }
};

} // namespace Tallow
