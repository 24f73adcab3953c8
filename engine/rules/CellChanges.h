#pragma once
#include "engine/rules/Rule.h"

/// What follows when a layer was hit, withstood or went away.
namespace Tallow::QuillEngine {

/// Shows which layers withstood a hit.
class EvadeCellsSystem final : public Rule<CellEntity> {
public:
    explicit EvadeCellsSystem(Services& services)
        : Rule(services, services.contexts.cell, {Added(CellMatcher::EvadeFromDestroy)}) {}

private:
    bool Filter(const CellEntity& layer) const override { return layer.isEvadeFromDestroy(); }
    void Execute(const std::vector<CellEntity*>& layers) override;
};

/// A destroyed liana takes the pig beneath it along.
class ChainRemoveCellSystem final : public Rule<CellEntity> {
public:
    explicit ChainRemoveCellSystem(Services& services)
        : Rule(services, services.contexts.cell,
               {Added(CellMatcher::AllOf(CellMatcher::Destroyed, CellMatcher::RemoveBelow))}) {}

private:
    bool Filter(const CellEntity& layer) const override {
        return layer.isDestroyed() && layer.isRemoveBelow();
    }
    void Execute(const std::vector<CellEntity*>& layers) override;
};

/// Frees the chips on cells whose lock went away: they fall once that is shown, or are searched for new
/// matches.
class CellReleaseSystem final : public Rule<CellEntity> {
public:
    explicit CellReleaseSystem(Services& services)
        : Rule(services, services.contexts.cell, {Added(CellMatcher::Release)}) {}

private:
    bool Filter(const CellEntity& cell) const override { return cell.isRelease(); }
    void Execute(const std::vector<CellEntity*>& cells) override;
};

/// Counts the collected honey and has it shown together with the removal that freed it.
class RemoveHoneySystem final : public Rule<GameEntity> {
public:
    explicit RemoveHoneySystem(Services& services)
        : Rule(services, services.contexts.game, {Added(GameMatcher::HoneyToRemove)}) {}

    /// For whoever can't wait for this rule's turn.
    static void CollectWaiting(Services& services);

private:
    bool Filter(const GameEntity& board) const override { return board.hasHoneyToRemove(); }
    void Execute(const std::vector<GameEntity*>&) override { CollectWaiting(_services); }
    static bool PlayAfterRemoval(Services& services, int waxIndex, const TriggeredCommandPtr& honey);
};

} // namespace Tallow::QuillEngine
