#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/obstacles/ObstacleRules.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

static constexpr auto& ConveyorsLog = QLog::LoggerOf<"ContourExtention">;

namespace {

/// The steps of one belt, in the order in which a chip takes them.
using Contour = std::vector<ConveyorData>;

/// Finds the belts that can move: rings, and lines whose last chip goes back to their first cell. No two of
/// their steps lead to the same place.
class Belts {
public:
    explicit Belts(const Services& services) : _services(services) {
        for (auto* cell : services.cells)
            if (GetDirection(cell->position())) _conveyors.push_back(cell->position());
    }

    std::vector<Contour> GetAllContours() const {
        if (_conveyors.size() == 1) ConveyorsLog().Error("Too few elements");
        std::vector<Contour> contours;
        IndexSet moving;
        for (Index2D index : _conveyors) {
            if (moving.Contains(index)) continue;
            Contour contour = GetDirection(Ahead(index)) ? GetRing(index) : GetLine(index);
            for (auto& step : contour) moving.Add(step.From);
            if (!contour.empty()) contours.push_back(std::move(contour));
        }
        // What is left runs into another belt, and rests.
        if (!std::ranges::all_of(_conveyors, [&](Index2D index) { return moving.Contains(index); }))
            ConveyorsLog().Error("Can't construct contour");
        return contours;
    }

private:
    /// None where no conveyor lies on top.
    std::optional<Direction> GetDirection(Index2D index) const {
        auto* cell = _services.Cell(index);
        if (!cell || !Surface(*cell).hasConveyor()) return {};
        return ToDirection(Surface(*cell).conveyor());
    }
    Index2D Ahead(Index2D conveyor) const { return Move(conveyor, *GetDirection(conveyor)); }

    /// The conveyor that leads into this one: the one straight behind it, else one from a side.
    std::optional<Index2D> Behind(Index2D conveyor) const {
        using enum Direction;
        for (auto side : {Reflect(*GetDirection(conveyor)), Left, Right, Top, Bottom})
            if (GetDirection(Move(conveyor, side)) == Reflect(side)) return Move(conveyor, side);
        return {};
    }

    /// Empty unless the way from this conveyor leads back to it.
    Contour GetRing(Index2D first) const {
        Contour ring;
        IndexSet seen;
        Index2D index = first;
        for (; GetDirection(index) && seen.Add(index); index = Ahead(index))
            ring.push_back({index, Ahead(index)});
        return index == first ? ring : Contour();
    }

    /// The walk back comes to an end, since what leads to the last cell can't be part of a ring.
    Contour GetLine(Index2D last) const {
        Contour line{{last, last, true}};
        while (auto before = Behind(line.back().From)) line.push_back({*before, line.back().From});
        std::ranges::reverse(line);
        line.back().To = line.front().From;
        return line;
    }

    const Services& _services;
    std::vector<Index2D> _conveyors;
};

class ConveyorSystem final : public MoveEndRule {
public:
    explicit ConveyorSystem(Services& services) : MoveEndRule(services) {}

private:
    void OnMoveEnd() override {
        // Belts are found anew for each move, since what covers a conveyor can go.
        auto contours = Belts(_services).GetAllContours();
        std::vector<Index2D> places;
        for (auto& contour : contours) {
            for (auto& step : contour) places.push_back(step.From);
            std::erase_if(contour, [this](auto& step) { return !_services.Slot(step.From); });
        }
        std::erase_if(contours, [](auto& contour) { return contour.empty(); });
        if (contours.empty()) return;

        for (auto& contour : contours) Advance(contour);
        _services.commands.Enqueue(Make<ParallelCommand>(Make<ConveyorCommand>(std::move(contours))));
        CreateMatchesAround(_services, places);
        // Also when no chip can fall: one may have reached a basket, and that counts for this move.
        SetFalling(_services, places);
    }

    void Advance(const Contour& contour) {
        std::vector<SlotEntity*> chips;
        for (auto& step : contour) chips.push_back(_services.Slot(step.From));
        for (size_t i = 0; i < chips.size(); ++i) chips[i]->ReplacePosition(contour[i].To);
    }
};

} // namespace

void AddConveyors(FeatureSystems& systems, Services& services) {
    if (HasCells(services, CellType::Conveyor)) systems.Add<ConveyorSystem>(services);
}

} // namespace Tallow::QuillEngine
