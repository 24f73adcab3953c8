#pragma once
#include "engine/Services.h"

/// The player's tools inside a level, and what a building does at its start.
namespace Tallow::QuillEngine {

/// A tool that is aimed at a place.
struct HighlightedBonus {
    /// The places where it can be used now.
    std::vector<Index2D> (*Highlight)(const Services&);
    /// Uses it at one of them; `indexes` are all of them.
    void (*Apply)(Services&, const std::vector<Index2D>& indexes, Index2D selectedIndex);
    /// Whether it can leave ready lines behind.
    bool CanCreateMatch = false;
};
/// None, with an error in the log, for an unknown type.
const HighlightedBonus* GetBonus(BonusType type);

/// Uses a bonus at a target, resolves what it leaves behind and tells that it was used.
void ApplyBonus(Services& services, BonusType type, const std::vector<Index2D>& indexes,
                Index2D selectedIndex);

/// A clearing of the board before the first move.
struct Advantage {
    /// What it removed, or none.
    Shared<DestroyItemsCommand> (*Apply)(Services&);
    bool CanCreateMatch = false;
};
/// None, with an error in the log, for a building without one.
const Advantage* GetAdvantage(AdvantageType type);

} // namespace Tallow::QuillEngine
