#pragma once
#include "match3/works/bonuses/BaseBonusWork.h"
#include "toolkit/cameras/CamerasContainer.h"

/// The bonuses that follow no path.
namespace Tallow {

/// The broom sweeps the four neighbours of a pig's cell, and then the pig.
class BroomDestroyWork : public BaseBonusWork {
public:
    BroomDestroyWork(IGameWorkedGameFieldView& field,
                     QuillEngine::Shared<QuillEngine::BroomGameCommand> command)
        : BaseBonusWork(field), _command(std::move(command)) {}

private:
    void Init() override;
    Task<> RemoveAround();
    void RemoveInDirection(Index2D index);
    void RemovePig();

    QuillEngine::Shared<QuillEngine::BroomGameCommand> _command;
};

/// The raccoon comes up beside an apple and throws it. The board goes on while he takes his leave.
class RacoonRemoveWork : public BaseBonusWork {
public:
    RacoonRemoveWork(IGameWorkedGameFieldView& field, const QuillEngine::RacoonDestroyCommand& command)
        : BaseBonusWork(field), _index(command.Index), _cellsCount(command.CellCount) {}

private:
    void Init() override { Run(Visit()); }
    Task<> Visit();
    void TakeApple();

    Index2D _index;
    int _cellsCount;
};

/// Bees fly from the bonus button, all at once; each cell changes when its bee lands.
class BeehiveWork : public BaseBonusWork {
public:
    BeehiveWork(IGameWorkedGameFieldView& field, const QuillEngine::BeeDestroyCommand& command)
        : BaseBonusWork(field), _commandsByPath(command.TriggerIndexes) {}

private:
    void Init() override;
    Task<> SendBee(int bee);
    Task<> Fly(int bee, Index2D target);

    Dependency<ICamerasContainer> CamerasContainer{this};
    Waypoints _commandsByPath;
};

/// All chips of the chosen colour go together.
class BasketBonusDestroyWork : public BaseBonusWork {
public:
    BasketBonusDestroyWork(IGameWorkedGameFieldView& field,
                           const QuillEngine::BasketBonusGameCommand& command)
        : BaseBonusWork(field), _slots(command.SlotIndexes) {}
    bool IsDone() const override { return !IsRemoving(); }

private:
    void Init() override;

    std::vector<RemovedIndex> _slots;
};

} // namespace Tallow
