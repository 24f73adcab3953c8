#pragma once
#include "match3/session/hud/GoalsView.h"
#include "match3/works/IFieldWork.h"
#include "platform/motion/Tween.h"

namespace Tallow {

/// The engine tells in which order the chips of the coming moves pass each cell.
class MoveOrderWork : public BaseFieldWork {
public:
    MoveOrderWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::MoveOrderCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    QuillEngine::Shared<QuillEngine::MoveOrderCommand> _command;
};

/// A chip falls along its path, cell by cell. It waits wherever it isn't its turn, and then starts to fall
/// anew.
class MoveSlotWork : public BaseMoveFieldWork {
public:
    MoveSlotWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::MoveSlotCommand> command)
        : BaseMoveFieldWork(field), _command(std::move(command)) {}
    void Start() override;
    void Process() override;

private:
    Index2D NextCell() const { return _command->IntermediateIndexes[_next]; }
    bool IsNextReady() const { return IsAllReady(NextCell(), _command->CreationIndex); }
    /// Chips that follow one another through a gap set out one after another.
    float DelayOfStart() const;
    void FindSlot();
    void TryToBegin();
    void FallInto(Index2D from);
    void OnFallen();
    void Land();

    Dependency<Tallow::GoalsView> GoalsView{this};
    QuillEngine::Shared<QuillEngine::MoveSlotCommand> _command;
    SlotHandle _slot;
    double _startTime = 0; // of the search for a chip on the board
    size_t _next = 0;      // the cell of the path that it enters
    int _step = 0;         // of the accelerating fall
    enum class State { Resting, Falling, Waiting } _state = State::Resting;
    Tween _fall;
};

} // namespace Tallow
