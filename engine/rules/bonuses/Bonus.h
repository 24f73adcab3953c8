#pragma once
#include "engine/rules/Bonuses.h"

/// What the player's bonuses share.
namespace Tallow::QuillEngine {

extern const HighlightedBonus BasketBonus, RoosterBonus, BroomBonus, TractorBonus, RacoonBonus,
    OvenGloveBonus, BeehiveBonus, HammerBonus, SledgehammerBonus;

/// The way of a tool over the board: each place with the trigger of what is shown when the tool gets there.
class BonusPath {
public:
    explicit BonusPath(Services& services) : _services(services) {}

    /// Has the command wait until the tool is at the place.
    void Add(Index2D index, TriggeredCommandPtr command);
    /// Hits a chip once, and shows it when the tool is there.
    Shared<DestroyItemsCommand> HitSlot(SlotEntity& chip);
    /// Hits the top layer of a cell; tells whether it went.
    bool HitCell(Index2D index);
    /// Sets off a special chip at once; its whole chain is shown when the tool is there. Returns what went
    /// with it.
    std::vector<RemovedIndex> SetOff(SlotEntity& chip);

    std::vector<TriggerByIndex> Triggers;

private:
    Services& _services;
};

/// Whether a tool leaves the chip alone: an egg that isn't wrapped.
bool IsBareEgg(const SlotEntity& chip);

} // namespace Tallow::QuillEngine
