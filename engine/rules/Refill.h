#pragma once
#include "engine/rules/Generation.h"
#include "engine/rules/Rule.h"

/// New chips come in at the entries until the board is full; items leave it through the baskets.
namespace Tallow::QuillEngine {

/// When a fall begins, favours the colour that is most common around the free entries, if the game allows it.
class GeneratorCheatSystem final : public Rule<GameEntity> {
public:
    explicit GeneratorCheatSystem(Services& services)
        : Rule(services, services.contexts.game, {Added(GameMatcher::Filling)}) {}

private:
    bool Filter(const GameEntity& entity) const override { return entity.isFilling(); }
    void Execute(const std::vector<GameEntity*>&) override;
};

/// Makes a chip above each free entry. When there is none and nothing falls, the board has settled.
class FillSystem final : public IInitializeSystem, public IExecuteSystem {
public:
    explicit FillSystem(Services& services) : _services(services), _generators(services) {}
    void Initialize() override { _generators.Initialize(); }
    void Execute() override;

private:
    bool Generate(CellEntity& entry);

    Services& _services;
    Generators _generators;
    Group<CellEntity>& _entries = _services.contexts.cell.GetGroup(CellMatcher::Entry);
    Group<SlotEntity>& _falling = _services.contexts.slot.GetGroup(SlotMatcher::Falling);
    Group<SlotEntity>& _moving = _services.contexts.slot.GetGroup(SlotMatcher::Moving);
};

/// Gives the new chips their first step, into the entry.
class FallNewSlotsSystem final : public Rule<SlotEntity> {
public:
    explicit FallNewSlotsSystem(Services& services)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::New)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.isNew(); }
    void Execute(const std::vector<SlotEntity*>& chips) override;
};

/// Collects drop items that reach a basket.
class BasketSystem final : public IExecuteSystem {
public:
    explicit BasketSystem(Services& services) : _services(services) {}
    void Execute() override;

private:
    void Collect(SlotEntity& item);

    Services& _services;
    Group<CellEntity>& _baskets = _services.contexts.cell.GetGroup(CellMatcher::Basket);
    Group<SlotEntity>& _moving = _services.contexts.slot.GetGroup(SlotMatcher::Moving);
};

} // namespace Tallow::QuillEngine
