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
        std::vector<Index2D> places;
        for (auto* chip : _layered) places.push_back(chip->position());
        CreateMatchesAround(_services, places);
    }

    Group<SlotEntity>& _layered =
        _services.contexts.slot.GetGroup(SlotMatcher::AllOf(SlotMatcher::Matchable, SlotMatcher::Layer));
};

} // namespace

void AddWorms(FeatureSystems& systems, Services& services) {
    systems.Add<RemoveAutoMatchesWormSystem>(services);
}

} // namespace Tallow::QuillEngine
