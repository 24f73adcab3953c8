#pragma once
#include "match3/session/hud/GoalsView.h"
#include "match3/works/removals/BaseDestroyWork.h"

/// The walk of the apple girl: she starts, steps, stops, clears her way, and reaches the tree.
namespace Tallow {

/// She shoulders her sack.
class AppleGirlStartMovingWork : public BaseFieldWork {
public:
    AppleGirlStartMovingWork(IGameWorkedGameFieldView& field,
                             const QuillEngine::AppleGirlStartMovingCommand& command)
        : BaseFieldWork(field), _index(command.Index) {}
    void Start() override;

private:
    Index2D _index;
};

/// She walks a cell once all apples have reached her; a chip there takes her old place.
class AppleGirlMoveWork : public BaseFieldWork {
public:
    AppleGirlMoveWork(IGameWorkedGameFieldView& field, const QuillEngine::AppleGirlMoveCommand& command)
        : BaseFieldWork(field), _from(command.From), _to(command.To), _withSwap(command.WithSwap) {}
    void Start() override { Run(Move()); }

private:
    Task<> Move();
    void SwapSlot();

    Dependency<Tallow::GoalsView> GoalsView{this};
    Index2D _from, _to;
    bool _withSwap;
};

/// She puts the sack down; nobody waits for that.
class AppleGirlStopMovingWork : public BaseFieldWork {
public:
    AppleGirlStopMovingWork(IGameWorkedGameFieldView& field,
                            const QuillEngine::AppleGirlStopMovingCommand& command)
        : BaseFieldWork(field), _index(command.Index) {}
    void Start() override;

private:
    Index2D _index;
};

/// She strikes a layer off the cell before her.
class RemoveAppleCellLayerWork : public BaseDestroyWork {
public:
    RemoveAppleCellLayerWork(IGameWorkedGameFieldView& field,
                             const QuillEngine::RemoveAppleCellLayerCommand& command)
        : BaseDestroyWork(field), _removedIndex{command.CellPosition, command.CreationIndex},
          _appleGirlIndex(command.AppleGirlPosition) {}
    void Start() override { Run(Strike()); }

private:
    Task<> Strike();

    RemovedIndex _removedIndex;
    Index2D _appleGirlIndex;
};

/// The tree gives her its apples.
class AppleGirlFinishMovingWork : public BaseFieldWork {
public:
    AppleGirlFinishMovingWork(IGameWorkedGameFieldView& field,
                              const QuillEngine::AppleGirlFinishMovingCommand& command)
        : BaseFieldWork(field), _appleGirlIndex(command.AppleGirlIndex),
          _appleTreeIndex(command.AppleTreeIndex) {}
    void Start() override { Run(Finish()); }

private:
    Task<> Finish();

    Index2D _appleGirlIndex, _appleTreeIndex;
};

} // namespace Tallow
