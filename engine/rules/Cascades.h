#pragma once
#include "engine/rules/Rule.h"

namespace Tallow::QuillEngine {

/// Finds new matches among chips that have come to rest. The removal of each is shown when the chip lands
/// that completes it.
class RemoveAutoMatchesSystem final : public Rule<SlotEntity> {
public:
    explicit RemoveAutoMatchesSystem(Services& services)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::Stopped)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.isStopped(); }
    void Execute(const std::vector<SlotEntity*>& stopped) override;

    void Resolve(CombinationInfo match);
    bool ShrinkToResting(CombinationInfo& match);
    void BindToLanding(MatchEntity& match);
};

} // namespace Tallow::QuillEngine
