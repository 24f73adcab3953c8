/*
 * Links portal exits back to their entrances and gives cells a depth, counted in steps from an
 * entry. Initialize sets the links first and then spreads the depths with a queue: a cell that
 * gets a depth joins a list and later passes depth plus one to its neighbours below and to its
 * portal's exit. A board without portals is left as it is.
 */
#include "engine/rules/Geometry.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class PortalSystem final : public IInitializeSystem {
public:
    explicit PortalSystem(Services& services) : _services(services) {}

    void Initialize() override {
        if (_services.portals.IsEmpty()) return;
        for (auto* entrance : _services.portals) {
            auto* exit = entrance->hasPortalPos() ? _services.Cell(entrance->portalPos().index) : nullptr;
            if (exit && exit->isPortalOut()) exit->ReplacePortalPos({entrance->position()});
        }
        SetDepths();
    }

private:
    /// In waves from the entries down, and through the portals.
    void SetDepths() {
        std::vector<CellEntity*> reached;
        auto reach = [&](CellEntity* cell, int depth) {
            // The first depth stays, so the shortest way wins and portals that lead in a circle
            // can't keep the loop going.
            if (!cell || !cell->isComposite() || cell->hasDeepIndex()) return;
            cell->AddDeepIndex(depth);
            reached.push_back(cell);
        };
        for (auto* cell : _services.cells)
            if (cell->isEntry()) reach(cell, 0);
        // Walked by number, since reach adds to the list and may move its storage.
        for (size_t i = 0; i < reached.size(); ++i) {
            auto& cell = *reached[i];
            int depth = cell.deepIndex() + 1;
            reach(_services.Cell(Move(cell.position(), Direction::Bottom)), depth);
            for (auto side : {Direction::BottomLeft, Direction::BottomRight})
                if (Index2D index = Move(cell.position(), side); IsReachedFromTop(index))
                    reach(_services.Cell(index), depth);
            // Exits hold a portal position too by now, so isPortalIn keeps the wave from running
            // back.
            if (cell.isPortalIn() && cell.hasPortalPos())
                reach(_services.Cell(cell.portalPos().index), depth);
        }
        // Cells that the waves missed take their row: one with y = 4 gets depth 4.
        for (auto* cell : _services.cells)
            if (!cell->hasDeepIndex()) cell->AddDeepIndex(cell->position().y);
    }

    /// Whether an entry lies above a place, with no exit from there on.
    bool IsReachedFromTop(Index2D index) const {
        // An entry at the place itself doesn't count, and a missing cell ends the climb.
        for (auto* cell = _services.Cell(index); cell && !cell->isPortalOut();) {
            cell = _services.Cell(Move(cell->position(), Direction::Top));
            if (cell && cell->isEntry()) return true;
        }
        return false;
    }

    Services& _services;
};

} // namespace

void AddPortals(FeatureSystems& systems, Services& services) { systems.Add<PortalSystem>(services); }

} // namespace Tallow::QuillEngine
