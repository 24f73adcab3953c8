/*
 * Looks chips up, attaches commands to a chip's path, counts colours and picks random places for
 * other rules. The trigger helpers share one list on the chip, which AddTriggerByPath creates on
 * first use. Both random pickers shuffle a copy with the same recorded generator before they test
 * anything, so reordering calls to them changes later draws.
 */
#include "engine/rules/Slots.h"

#include "engine/rules/Cells.h"

namespace Tallow::QuillEngine {

bool IsDestroyFromAroundMatches(const SlotEntity& chip) {
    // Without a child layer the chip answers for itself. A value that covers only some sides isn't
    // enough.
    const SlotEntity& top = chip.hasChildSlot() ? *chip.childSlot() : chip;
    return top.hasDestroyFromAroundMatches() && top.destroyFromAroundMatches() == FenceDirection::All;
}

SlotEntity* FindSlot(const Services& services, RemovedIndex removed) {
    for (auto* chip : services.contexts.slot.GetEntitiesWithPosition(removed.Index))
        if (chip->creationIndex() == removed.CreationIndex) return chip;
    return nullptr;
}

void SwapPosition(SlotEntity& a, SlotEntity& b) {
    Index2D place = a.position();
    a.ReplacePosition(b.position());
    b.ReplacePosition(place);
}

void AddTriggerByPath(SlotEntity& chip, FieldCommandPtr command) {
    if (!chip.hasTriggersByPath()) chip.AddTriggersByPath({});
    // A chip that isn't moving gets 0. With three places on its path so far the command gets 3,
    // and places added later don't change that.
    size_t steps = chip.hasMoving() ? chip.moving()->IntermediateIndexes.size() : 0;
    chip.triggersByPath().push_back({steps, std::move(command)});
}
void AddLayerTriggerByPath(SlotEntity& chip, int layersLeft) {
    AddTriggerByPath(chip, Make<LayerDestroyCommand>(chip.position(), chip.creationIndex(), layersLeft));
}
void AddDestroyTriggerByPath(SlotEntity& chip, const std::string& triggerId) {
    AddTriggerByPath(chip, Make<TriggerDestroyCommand>(triggerId));
}

void Count(ColorsCount& colors, SlotColor color) {
    auto known = std::ranges::find(colors, color, &ColorsCount::value_type::first);
    if (known == colors.end())
        colors.push_back({color, 1});
    else
        ++known->second;
}

ColorsCount GetFieldColorsCount(const Services& services,
                                bool (*test)(const SlotEntity&, const CellEntity&)) {
    ColorsCount colors;
    for (auto* chip : services.chips) {
        if (!chip->isColored() || chip->isDestroyed() || !test(*chip, *services.Cell(chip->position())))
            continue;
        Count(colors, chip->slotColor());
    }
    // Stable, so equal counts stay in the order in which Count met them: counts of 4, 6, 4 become
    // 6, 4, 4 with the same 4 still ahead.
    std::ranges::stable_sort(colors, std::greater(), &ColorsCount::value_type::second);
    return colors;
}

std::optional<Index2D> GetFirstAvailableIndex(Services& services,
                                              const std::function<bool(const SlotEntity&)>& test) {
    auto chips = services.chips.Entities();
    Shuffle(chips, services.random.Recorded);
    for (auto* chip : chips) {
        auto* cell = services.Cell(chip->position());
        if (cell && !IsLockedForActions(*cell, ActionType::Remove) && test(*chip)) return chip->position();
    }
    return {};
}

std::optional<Index2D> GetFirstAvailableCell(Services& services,
                                             const std::function<bool(const CellEntity&)>& test) {
    // Locks aren't checked here, unlike in GetFirstAvailableIndex; a caller that cares must test
    // for them.
    auto cells = services.cells.Entities();
    Shuffle(cells, services.random.Recorded);
    auto found = std::ranges::find_if(cells, [&](auto* cell) { return test(*cell); });
    return found == cells.end() ? std::nullopt : std::optional((*found)->position());
}

} // namespace Tallow::QuillEngine
