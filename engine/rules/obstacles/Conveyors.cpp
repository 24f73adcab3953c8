#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/obstacles/Obstacles.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

static constexpr auto& Log = QLog::LoggerOf<"ConveyorSystem">;

namespace {

using Belt = std::vector<ConveyorData>;

/// Belts are found anew for each move, since their cells can be covered or removed.
class ConveyorSystem final : public MoveEndRule {
public:
    explicit ConveyorSystem(Services& services) : MoveEndRule(services) {}

private:
    void OnMoveEnd() override {
        if (_conveyors.IsEmpty()) return;
        auto command = Make<ConveyorCommand>();
        std::vector<std::pair<SlotEntity*, Index2D>> moves;
        std::vector<Index2D> places;
        bool hasGap = false;
        for (auto& belt : FindBelts()) {
            Belt loaded;
            for (auto& step : belt) {
                places.push_back(step.From);
                auto* chip = _services.Slot(step.From);
                if (chip) moves.push_back({chip, step.To});
                if (chip) loaded.push_back(step);
                hasGap |= !chip;
            }
            if (!loaded.empty()) command->ConveyorData.push_back(std::move(loaded));
        }
        if (moves.empty()) return;
        _services.commands.Enqueue(Make<ParallelCommand>(std::move(command)));
        for (auto [chip, to] : moves) chip->ReplacePosition(to);
        // A full belt leaves no other room to fall than before.
        if (CreateMatchesAround(_services, places) || hasGap)
            SetFalling(_services, std::ranges::max(places, {}, &Index2D::y).y);
    }

    const CellEntity* GetConveyor(Index2D index) const {
        auto* cell = _services.Cell(index);
        auto* top = cell ? Below(*cell) : nullptr;
        return top && top->hasConveyor() ? top : nullptr;
    }
    static Direction GetDirection(const CellEntity& conveyor) { return ToDirection(conveyor.conveyor()); }

    /// The conveyor that feeds a place: the one straight behind it, else one from a side.
    const CellEntity* GetFeeder(const CellEntity& conveyor) const {
        auto direction = GetDirection(conveyor);
        for (auto side :
             {Reflect(direction), Direction::Left, Direction::Right, Direction::Top, Direction::Bottom}) {
            auto* feeder = GetConveyor(Move(conveyor.position(), side));
            if (feeder && side != direction && GetDirection(*feeder) == Reflect(side)) return feeder;
        }
        return nullptr;
    }

    std::vector<Belt> FindBelts() const {
        std::vector<Belt> belts;
        IndexSet seen;
        auto isOnTop = [this](auto* conveyor) { return GetConveyor(conveyor->position()) == conveyor; };
        auto leadsOn = [this](auto* conveyor) {
            return GetConveyor(Move(conveyor->position(), GetDirection(*conveyor))) != nullptr;
        };
        // Lines first, from their ends back; what is left then are rings, or belts that run into others.
        for (bool rings : {false, true})
            for (auto* last : _conveyors) {
                if (!isOnTop(last) || leadsOn(last) != rings || seen.Contains(last->position())) continue;
                Belt belt;
                const CellEntity* conveyor = last;
                for (; conveyor && seen.Add(conveyor->position()); conveyor = GetFeeder(*conveyor))
                    belt.push_back(
                        {conveyor->position(), Move(conveyor->position(), GetDirection(*conveyor))});
                std::ranges::reverse(belt);
                bool isRing = rings && belt.back().To == belt.front().From;
                if (!rings) belt.back().To = belt.front().From, belt.back().IsBoundary = true;
                if (!rings || isRing)
                    belts.push_back(std::move(belt));
                else
                    Log().Warn("The belt that ends at " + last->position().ToString() +
                               " runs into another and rests");
            }
        return belts;
    }

    Group<CellEntity>& _conveyors = _services.contexts.cell.GetGroup(CellMatcher::Conveyor);
};

} // namespace

void AddConveyors(FeatureSystems& systems, Services& services) { systems.Add<ConveyorSystem>(services); }

} // namespace Tallow::QuillEngine
