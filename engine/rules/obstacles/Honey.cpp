#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/obstacles/Obstacles.h"

namespace Tallow::QuillEngine {

namespace {

class HoneyFindSystem final : public IInitializeSystem {
public:
    explicit HoneyFindSystem(Services& services)
        : _services(services),
          _onCellRemoved(services.events.OnCellRemoved.Subscribe([this](const RemovedCellData& data) {
              if (data.CellType == CellType::Wax) OnWaxRemoved(data.Index);
          })) {}

    void Initialize() override {
        auto& board = *_services.contexts.game.gameBoardEntity();
        if (board.hasHoney()) {
            _combs = board.honey();
            board.RemoveHoney();
            _services.commands.Enqueue(Make<AddHoneyCommand>(_combs));
        }
        if (!board.hasHoneyToRemove()) board.AddHoneyToRemove({});
    }

private:
    /// The layer of this type at a place that isn't destroyed, or none.
    CellEntity* GetLayer(Index2D index, CellType type) const {
        for (auto* layer : _services.contexts.cell.GetEntitiesWithPosition(index))
            if (!layer->isDestroyed() && IsCellType(*layer, type)) return layer;
        return nullptr;
    }

    void OnWaxRemoved(Index2D index) {
        auto isFree = [this](Index2D place) { return !GetLayer(place, CellType::Wax); };
        auto comb = std::ranges::find_if(_combs, [&](auto& places) {
            return std::ranges::count(places, index) > 0 && std::ranges::all_of(places, isFree);
        });
        if (comb == _combs.end()) return;

        RemovedCellIndexes removed;
        for (Index2D place : *comb)
            if (auto* honey = GetLayer(place, CellType::Honey)) removed.Direct.push_back(Take(*honey));
        UpdateRemovedCells(_services, removed);
        _combs.erase(comb);

        auto command = Make<RemovedHoneyCommand>(std::move(removed.Direct));
        auto& game = _services.contexts.game;
        if (game.hasCurrentRemoveCellTrigger()) command->TriggeredId = game.currentRemoveCellTrigger();
        game.honeyToRemove()[GetRemovedWax(index)] = std::move(command);
        game.gameBoardEntity()->ReplaceHoneyToRemove(game.honeyToRemove());
    }

    RemovedIndex Take(CellEntity& honey) {
        honey.SetDestroyed(true);
        for (auto* above = _services.Cell(honey.position()); above; above = Below(*above))
            if (above->hasChildCell() && above->childCell() == &honey) TakeChild(*above);
        return {honey.position(), honey.creationIndex()};
    }

    int GetRemovedWax(Index2D index) const {
        for (auto* layer : _services.contexts.cell.GetEntitiesWithPosition(index))
            if (layer->isDestroyed()) return layer->creationIndex();
        return -1;
    }

    Services& _services;
    std::vector<std::vector<Index2D>> _combs;
    Subscription _onCellRemoved;
};

} // namespace

void AddHoney(FeatureSystems& systems, Services& services) { systems.Add<HoneyFindSystem>(services); }

} // namespace Tallow::QuillEngine
