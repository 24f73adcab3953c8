#pragma once
#include "engine/commands/FieldCommands.h"
#include "framework/container/Dependency.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/slots/SlotHandle.h"
#include "platform/core/Waits.h"

#include <memory>

namespace Tallow {

/// Plays one field command on the board, over one or more frames. It is made, started, and then stepped once
/// a frame until it is done; then it is closed once, and dropped. A work of a forced command is only started.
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

/// The base of all works. Its dependencies are there when it starts. A job of several steps is written as one
/// task, given to `Run`.
class BaseFieldWork : public IFieldWork,
                      public IDependent,
                      public std::enable_shared_from_this<BaseFieldWork> {
public:
    explicit BaseFieldWork(IGameWorkedGameFieldView& gameField) : _gameField(gameField) {}
    bool IsDone() const override { return _isDone; }

protected:
    /// The work is done when its job has ended, well or not. The job keeps the work alive, and ends with the
    /// board.
    void Run(Task<> job);

    /// What stands there, or none.
    ISlotView* SlotAt(Index2D index) const { return _gameField.SlotViews().GetItem(index); }
    ICellView* CellAt(Index2D index) const { return _gameField.CellViews().GetItem(index); }
    ICellView* TopLayerAt(Index2D index) const;
    /// The top layer there holds its chip fast.
    bool IsHeld(Index2D index) const;
    template <class View>
    View* LayerAt(Index2D index) const {
        return GameFieldExtension::LayerAt<View>(_gameField, index);
    }
    /// Destroys the chip there, if any, and frees its place.
    void DestroySlot(Index2D index);
    /// Destroys this chip, and frees the places that hold it.
    void DestroySlot(ISlotView& slot);
    /// The chip there, if any, goes with all its layers, and each that is asked for is counted.
    void CollectSlot(Index2D index);
    /// Whether a hit on the chip counts for a goal; then it is counted.
    bool IsGoalTarget(ISlotView& slot, Index2D index);
    /// Counts a chip that goes with all its layers.
    void CountForGoals(ISlotView& slot, Index2D index);

    IGameWorkedGameFieldView& _gameField;
    bool _isDone = false;

private:
    Task<> Await(Task<> job);
};

/// The base of works that move chips into cells in the order that the engine decided.
class BaseMoveFieldWork : public BaseFieldWork {
protected:
    using BaseFieldWork::BaseFieldWork;
    /// The chip enters the cell as the next one in its order.
    void EnterCell(ISlotView& slot, Index2D index);
    /// The cell is empty, and this chip is the next to enter.
    bool IsSlotReady(Index2D index, int creationIndex) const;
    /// Nothing in the cell holds chips back.
    bool IsCellReady(Index2D index) const;
    bool IsAllReady(Index2D index, int creationIndex) const {
        return IsSlotReady(index, creationIndex) && IsCellReady(index);
    }
};

} // namespace Tallow
