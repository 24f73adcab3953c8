#include "engine/rules/Geometry.h"
#include "engine/rules/obstacles/Obstacles.h"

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
        std::vector<CellEntity*> wave;
        for (auto* cell : _services.cells)
            if (cell->isEntry()) wave.push_back(cell);
        for (int depth = 0; !wave.empty(); ++depth) {
            std::vector<CellEntity*> next;
            for (auto* cell : wave) {
                if (!cell->hasDeepIndex()) cell->AddDeepIndex(depth);
                for (auto direction : {Direction::Bottom, Direction::BottomLeft, Direction::BottomRight}) {
                    auto* below = _services.Cell(Move(cell->position(), direction));
                    bool isNew = below && below->isComposite() && !below->hasDeepIndex() &&
                                 std::ranges::count(next, below) == 0;
                    if (isNew && (direction == Direction::Bottom || IsReachedFromTop(*below)))
                        next.push_back(below);
                }
                if (!cell->isPortalIn() || !cell->hasPortalPos()) continue;
                auto* exit = _services.Cell(cell->portalPos().index);
                if (exit && !exit->hasDeepIndex() && std::ranges::count(next, exit) == 0)
                    next.push_back(exit);
            }
            wave = std::move(next);
        }
        for (auto* cell : _services.cells)
            if (!cell->hasDeepIndex()) cell->AddDeepIndex(cell->position().y);
    }

    /// Whether the column above leads to an entry, without an exit in between.
    bool IsReachedFromTop(const CellEntity& cell) const {
        if (cell.isPortalOut()) return false;
        for (Index2D index = Move(cell.position(), Direction::Top);; index = Move(index, Direction::Top)) {
            auto* above = _services.Cell(index);
            if (!above || !above->isComposite()) return false;
            if (above->isEntry()) return true;
            if (above->isPortalOut()) return false;
        }
    }

    Services& _services;
};

} // namespace

void AddPortals(FeatureSystems& systems, Services& services) { systems.Add<PortalSystem>(services); }

} // namespace Tallow::QuillEngine
