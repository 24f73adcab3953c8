#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/obstacles/ObstacleRules.h"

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
    CellEntity* GetLayer(Index2D index, CellType type) const {
        auto* cell = _services.Cell(index);
        return cell ? FindLayer(*cell, type) : nullptr;
    }

    void OnWaxRemoved(Index2D index) {
        auto isFree = [this](Index2D place) { return !GetLayer(place, CellType::Wax); };
        auto comb = std::ranges::find_if(_combs, [&](auto& places) {
            return std::ranges::count(places, index) > 0 && std::ranges::all_of(places, isFree);
        });
        if (comb == _combs.end()) return;
        int wax = GetRemovedWax(index);
        auto command = Make<RemovedHoneyCommand>(Remove(*comb));
        _combs.erase(comb);

        auto& game = _services.contexts.game;
        if (game.hasCurrentRemoveCellTrigger()) command->TriggeredId = game.currentRemoveCellTrigger();
        auto waiting = game.honeyToRemove();
        waiting[wax] = std::move(command);
        game.ReplaceHoneyToRemove(std::move(waiting));
    }

    /// The creation index of the last wax at a place, just after it went.
    int GetRemovedWax(Index2D index) const {
        for (auto* layer : _services.contexts.cell.GetEntitiesWithPosition(index))
            if (IsCellType(*layer, CellType::Wax)) return layer->creationIndex();
        return -1;
    }

    std::vector<RemovedIndex> Remove(const std::vector<Index2D>& comb) {
        RemovedCellIndexes removed;
        for (Index2D index : comb) {
            auto* honey = GetLayer(index, CellType::Honey);
            if (!honey) continue;
            removed.Direct.push_back(ToRemoveIndex(*honey));
            auto* above = _services.Cell(index);
            while (Below(*above) != honey) above = Below(*above);
            // Honey lies at the bottom; anything beneath it would go with it.
            while (above->hasChildCell()) TakeChild(*above).SetDestroyed(true);
        }
        UpdateRemovedCells(_services, removed);
        return removed.Direct;
    }

    Services& _services;
    std::vector<std::vector<Index2D>> _combs;
    Subscription _onCellRemoved;
};

} // namespace

void AddHoney(FeatureSystems& systems, Services& services) { systems.Add<HoneyFindSystem>(services); }

} // namespace Tallow::QuillEngine
