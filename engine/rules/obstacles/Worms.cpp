#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/obstacles/ObstacleRules.h"

namespace Tallow::QuillEngine {

namespace {

class RemoveAutoMatchesWormSystem final : public QuietRule {
public:
    explicit RemoveAutoMatchesWormSystem(Services& services) : QuietRule(services) {}

private:
    void OnQuiet() override {
        if (_layered.IsEmpty()) return;
        auto area = CreateMatchRectangle(_layered, _services.Cols(), _services.Rows(), &SlotEntity::position);
        auto canBeHit = [this](RemovedIndex chip) { return CanBeHit(*_services.Cell(chip.Index)); };
        // A line that changes nothing would be found again for ever.
        for (auto& match : FindAllMatches(_services, area))
            if (std::ranges::any_of(match.MatchIndexes, canBeHit))
                CreateMatch(_services, std::move(match), true);
    }

    /// A lock beneath an open liana keeps a match from the chip, and the liana keeps it from the lock.
    static bool CanBeHit(const CellEntity& cell) {
        return HasLockedForActions(cell) || !IsLockedForActions(cell, ActionType::Match);
    }

    Group<SlotEntity>& _layered =
        _services.contexts.slot.GetGroup(SlotMatcher::AllOf(SlotMatcher::Matchable, SlotMatcher::Layer));
};

} // namespace

void AddWorms(FeatureSystems& systems, Services& services) {
    systems.Add<RemoveAutoMatchesWormSystem>(services);
}

} // namespace Tallow::QuillEngine
