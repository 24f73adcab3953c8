#pragma once
#include "engine/rules/Rule.h"

/// How matches are resolved. All matches of an update go through these rules together, one rule after the
/// other.
namespace Tallow::QuillEngine {

/// Hits the chips of a match and makes the special chip of a long one.
class MatchingSystem final : public Rule<MatchEntity> {
public:
    explicit MatchingSystem(Services& services)
        : Rule(services, services.contexts.match, {Added(MatchMatcher::Combination)}) {}

private:
    bool Filter(const MatchEntity& match) const override { return match.hasCombination(); }
    void Execute(const std::vector<MatchEntity*>& matches) override;
    void HitChips(MatchEntity& match, const std::vector<SlotEntity*>& chips);
    void MakeSpecial(MatchEntity& match, const std::vector<SlotEntity*>& chips, FieldCommandPtr barrier);
};

/// Hits the chips next to a match that answer to it.
class RemoveSlotsAroundSystem final : public Rule<MatchEntity> {
public:
    explicit RemoveSlotsAroundSystem(Services& services)
        : Rule(services, services.contexts.match, {Added(MatchMatcher::AvailableForAroundDestroyedSlots)}) {}

private:
    bool Filter(const MatchEntity& match) const override {
        return match.hasAvailableForAroundDestroyedSlots();
    }
    void Execute(const std::vector<MatchEntity*>& matches) override;
};

/// Hits the cells under a match and around it.
class RemoveCellsSystem final : public Rule<MatchEntity>, public IInitializeSystem {
public:
    explicit RemoveCellsSystem(Services& services)
        : Rule(services, services.contexts.match, {Added(MatchMatcher::AvailableForAroundDestroyedSlots)}) {}
    void Initialize() override;

private:
    bool Filter(const MatchEntity& match) const override {
        return match.hasAvailableForAroundDestroyedSlots();
    }
    void Execute(const std::vector<MatchEntity*>& matches) override;
};

/// Takes the floor that is seen through a liana under a match.
class RemoveUnderTransparentCellsSystem final : public Rule<MatchEntity> {
public:
    explicit RemoveUnderTransparentCellsSystem(Services& services)
        : Rule(services, services.contexts.match, {Added(MatchMatcher::DestroyedSlots)}) {}

private:
    bool Filter(const MatchEntity& match) const override { return match.hasDestroyedSlots(); }
    void Execute(const std::vector<MatchEntity*>& matches) override;

    Group<CellEntity>& _transparent = _services.contexts.cell.GetGroup(CellMatcher::Transparent);
};

/// Tells the presentation what each match removed, when its chips have landed. A short match ends here.
class RemoveMatchesSystem final : public Rule<MatchEntity> {
public:
    explicit RemoveMatchesSystem(Services& services)
        : Rule(services, services.contexts.match, {Added(MatchMatcher::DestroyedSlots)}) {}

private:
    bool Filter(const MatchEntity& match) const override { return match.hasDestroyedSlots(); }
    void Execute(const std::vector<MatchEntity*>& matches) override;
};

/// Tells the presentation of the special chips that long matches made, and ends these matches.
class SpawnSpecialSystem final : public Rule<MatchEntity> {
public:
    explicit SpawnSpecialSystem(Services& services)
        : Rule(services, services.contexts.match, {Added(MatchMatcher::SpawnData)}) {}

private:
    bool Filter(const MatchEntity& match) const override { return match.hasSpawnData(); }
    void Execute(const std::vector<MatchEntity*>& matches) override;
};

/// From here on a new special chip is one like the others.
class SpawnSlotReleaseSystem final : public Rule<SlotEntity> {
public:
    explicit SpawnSlotReleaseSystem(Services& services)
        : Rule(services, services.contexts.slot, {Added(SlotMatcher::Spauning)}) {}

private:
    bool Filter(const SlotEntity& chip) const override { return chip.isSpauning(); }
    void Execute(const std::vector<SlotEntity*>& chips) override;
};

/// A move or a match that destroyed no chip starts no fall. The board settles all the same, so that the move
/// or the level can end.
class SettleRestingSystem final : public IExecuteSystem {
public:
    explicit SettleRestingSystem(Services& services) : _services(services) {}
    void Execute() override;

private:
    Services& _services;
    std::pair<int, int> _seen; // the spent moves and the game cycle
};

} // namespace Tallow::QuillEngine
