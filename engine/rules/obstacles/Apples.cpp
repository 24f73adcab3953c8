#include "engine/factories/CellFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Removal.h"
#include "engine/rules/obstacles/ObstacleRules.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

static constexpr auto& ApplesLog = QLog::LoggerOf<"ApplesSystem">;

namespace {

class ApplesSystem final : public QuietRule, public IInitializeSystem {
public:
    explicit ApplesSystem(Services& services)
        : QuietRule(services),
          _onSlotCollected(services.events.OnSlotCollected.Subscribe([this](SlotType type, Index2D) {
              if (type == SlotType::Apple) ++_apples;
          })) {}

    void Initialize() override {
        _girl = Find(CellType::AppleGirl);
        auto* tree = Find(CellType::AppleTree);
        if (!_girl) return ApplesLog().Error("Can't found apple girl");
        if (!tree) return ApplesLog().Error("Can't found apple tree");
        CreateRoad(_girl->position(), tree->position());
    }

private:
    CellEntity* Find(CellType type) const {
        for (auto* cell : _services.cells)
            if (auto* layer = FindLayer(*cell, type)) return layer;
        return nullptr;
    }

    /// Orders the tiles from the girl to the tree. Without a single way the girl stays where she is.
    void CreateRoad(Index2D girl, Index2D tree) {
        std::vector<Index2D> tiles, road{girl};
        for (auto* cell : _services.cells)
            if (HasChildWithType(*cell, CellType::AppleRoad)) tiles.push_back(cell->position());
        if (std::ranges::count(tiles, girl) == 0 || std::ranges::count(tiles, tree) == 0)
            return ApplesLog().Error("Can't found girl or tree position on road");
        std::erase(tiles, girl);
        for (;;) {
            auto isNext = [&](Index2D tile) { return std::ranges::count(Around(road.back()), tile) > 0; };
            auto next = std::find_if(tiles.rbegin(), tiles.rend(), isNext);
            if (next == tiles.rend()) break;
            road.push_back(*next);
            tiles.erase(std::next(next).base());
        }
        if (!tiles.empty()) return ApplesLog().Error("Wrong road tiles");
        if (road.back() != tree) return ApplesLog().Error("Last road position isn't tree position");
        _road = std::move(road);
    }

    void OnQuiet() override {
        std::vector<Index2D> swapped;
        int bottom = 0;
        for (; _apples > 0 && _next < _road.size(); --_apples) {
            Index2D from = _girl->position(), to = _road[_next];
            auto& cell = *_services.Cell(to);
            bottom = std::max({bottom, from.y, to.y});
            if (to == _road.back())
                PickApples(to);
            else if (HasLockedForActions(cell))
                ClearWay(cell);
            else if (Walk(cell))
                swapped.push_back(from);
        }
        if (_commands.empty()) return;
        StopWalking();
        _services.commands.Enqueue(Make<SerialCommand>(std::exchange(_commands, {})));
        CreateMatchesAround(_services, swapped);
        SetFalling(_services, bottom);
    }

    void PickApples(Index2D tree) {
        StopWalking();
        _commands.push_back(Make<AppleGirlFinishMovingCommand>(_girl->position(), tree));
        ++_next;
        _services.events.OnPickApples.Raise();
    }

    /// A step is spent on the obstacle.
    void ClearWay(CellEntity& cell) {
        CellType type = cell.childCell()->cellType();
        auto removed = ProcessRemovedCellIndexes(_services, {cell.position()}, RemoveTriggerType::Match);
        if (removed.empty()) return ApplesLog().Error("Can't destroy cell with type " + EnumName(type));
        StopWalking();
        _commands.push_back(Make<RemoveAppleCellLayerCommand>(_girl->position(), cell.position(),
                                                              removed.front().CreationIndex));
    }

    /// A chip in the way changes places with the girl; tells whether there was one.
    bool Walk(CellEntity& cell) {
        Index2D from = _girl->position(), to = cell.position();
        auto* chip = _services.Slot(to);
        if (chip) chip->ReplacePosition(from);
        auto* above = _services.Cell(from);
        while (above->childCell() != _girl) above = above->childCell();
        AddChild(cell, TakeChild(*above));
        _girl->ReplacePosition(to);
        if (_commands.empty() || !_commands.back()->Is<AppleGirlMoveCommand>())
            _commands.push_back(Make<AppleGirlStartMovingCommand>(from));
        _commands.push_back(Make<AppleGirlMoveCommand>(from, to, chip != nullptr));
        ++_next;
        return chip;
    }

    void StopWalking() {
        if (_commands.empty()) return;
        if (auto* move = _commands.back()->As<AppleGirlMoveCommand>())
            _commands.push_back(Make<AppleGirlStopMovingCommand>(move->To));
    }

    size_t _apples = 0; // collected and not yet walked for
    EntityLink<CellEntity> _girl;
    std::vector<Index2D> _road;             // from where she began to the tree
    size_t _next = 1;                       // of the road
    std::vector<FieldCommandPtr> _commands; // of the walk under way
    Subscription _onSlotCollected;
};

} // namespace

void AddApples(FeatureSystems& systems, Services& services) {
    if (HasAll(services.config.Metadata.GameMode, GameMode::PickApples)) systems.Add<ApplesSystem>(services);
}

} // namespace Tallow::QuillEngine
