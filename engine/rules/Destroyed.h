#pragma once
#include "engine/rules/Rule.h"

/// What follows when chips and layers are destroyed.
namespace Tallow::QuillEngine {

/// Lets the chips fall that stand above the holes, or that a removed layer has freed below them.
class FallingPrepareSystem final : public Rule<SlotEntity> {
public:
    explicit FallingPrepareSystem(Services& services)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::Destroyed)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.isDestroyed(); }
    void Execute(const std::vector<SlotEntity*>& destroyed) override;
};

/// A destroyed bubble adds its moves; not during the final blast.
class AdditionalSlotDataProcessSystem final : public Rule<SlotEntity> {
public:
    explicit AdditionalSlotDataProcessSystem(Services& services)
        : Rule(services, services.contexts.slot,
               {Added(SlotMatcher::AllOf(SlotMatcher::Destroyed, SlotMatcher::AdditionalData))}) {}

private:
    bool Filter(const SlotEntity& chip) const override {
        return chip.isDestroyed() && chip.slotType() == SlotType::Bubble;
    }
    void Execute(const std::vector<SlotEntity*>& bubbles) override;
};

/// Takes destroyed chips or cells out of the level, after all other rules have seen them.
template <class E>
class MultiDestroyEntitySystem final : public Rule<E> {
public:
    MultiDestroyEntitySystem(Services& services, Context<E>& context, Matcher<E> destroyed)
        : Rule<E>(services, context, {Added(destroyed)}) {}

private:
    bool Filter(const E& entity) const override { return entity.isDestroyed(); }
    void Execute(const std::vector<E*>& entities) override {
        for (auto* entity : entities) entity->Destroy();
    }
};

} // namespace Tallow::QuillEngine
