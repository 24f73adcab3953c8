#include "engine/factories/CellFactory.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class LianaSwitchStateSystem final : public MoveEndRule {
public:
    explicit LianaSwitchStateSystem(Services& services) : MoveEndRule(services) {}

private:
    void OnMoveEnd() override {
        if (_lianas.IsEmpty()) return;
        std::vector<Index2D> all, open;
        for (auto* liana : _lianas.GetEntities()) {
            Index2D index = liana->position();
            all.push_back(index);
            if (Switch(*liana)) open.push_back(index);
        }
        _services.commands.Enqueue(Make<LianaSwitchStateCommand>(std::move(all)));
        if (open.empty()) return;
        // The lines that the opened ones complete count as the player's own.
        for (auto& match :
             FindAllMatches(_services, CreateMatchRectangle(open, _services.Cols(), _services.Rows())))
            CreateMatch(_services, std::move(match), false);
        SetFalling(_services, open);
    }

    /// Tells whether the liana is open now.
    static bool Switch(CellEntity& liana) {
        auto state = liana.additionalData() == int(LianaTypes::Close) ? LianaTypes::Open : LianaTypes::Close;
        if (liana.hasDestructable()) liana.RemoveDestructable();
        if (liana.hasLockedForActions()) liana.RemoveLockedForActions();
        liana.SetSlotDisabled(false);
        liana.SetTopLevel(false);
        liana.SetRemoveBelow(false);
        liana.RemoveAdditionalData();
        DecorateWithAdditionalData(liana, CellType::Liana, int(state));
        return state == LianaTypes::Open;
    }

    Group<CellEntity>& _lianas = _services.contexts.cell.GetGroup(CellMatcher::Transparent);
};

} // namespace

void AddLianas(FeatureSystems& systems, Services& services) {
    if (HasCells(services, CellType::Liana)) systems.Add<LianaSwitchStateSystem>(services);
}

} // namespace Tallow::QuillEngine
