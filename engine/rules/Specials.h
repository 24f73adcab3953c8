#pragma once
#include "engine/rules/Rule.h"

/// What happens when special chips go off: petards, bombs, dynamite and barrels blast a shape, rainbows take
/// a colour. A blast sets off the specials that it reaches.
namespace Tallow::QuillEngine {

/// What a chain of blasts is to be shown as: the effects, and a removal for each special chip that went off.
struct SpecialCommands {
    std::vector<FieldCommandPtr> Effects, Removals;

    /// Everything at once.
    Shared<ParallelCommand> Together(std::string triggerId = {}) const;
};
/// Sets off the special chips at these places, then wave by wave those that they reach.
SpecialCommands ExecuteSpecials(Services& services, std::vector<Index2D> wave);

/// Sets off the chips that were activated; rainbows have a rule of their own, after the others.
class SpecialSlotsActivateSystem final : public Rule<SlotEntity> {
public:
    SpecialSlotsActivateSystem(Services& services, bool rainbows)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::Activated)}), _rainbows(rainbows) {}

private:
    bool Filter(const SlotEntity& chip) const override {
        return chip.isActivated() && !chip.isDestroyed() &&
               (chip.slotType() == SlotType::Rainbow) == _rainbows;
    }
    void Execute(const std::vector<SlotEntity*>& chips) override;

    bool _rainbows;
};

} // namespace Tallow::QuillEngine
