#pragma once
#include "engine/Services.h"

/// Questions about a chip and changes of its layers.
namespace Tallow::QuillEngine {

inline RemovedIndex ToRemoveIndex(const SlotEntity& chip) { return {chip.position(), chip.creationIndex()}; }
inline RemovedIndex ToRemoveIndex(const CellEntity& cell) { return {cell.position(), cell.creationIndex()}; }

inline bool IsRainbow(const SlotEntity* chip) { return chip && chip->slotType() == SlotType::Rainbow; }
inline bool IsColor(const SlotEntity* chip, SlotColor color) {
    return chip && chip->isColored() && chip->hasSlotColor() && chip->slotColor() == color;
}
/// Whether a match next to the chip damages it; its next layer answers for it.
bool IsDestroyFromAroundMatches(const SlotEntity& chip);
inline bool IsAvailableForWater(const SlotEntity& chip) {
    return chip.isAvailableForWater() && !chip.hasIce();
}
inline bool IsAvailableForBeehiveSelect(const SlotEntity* chip) {
    return chip && (chip->isObstacle() || chip->hasIce() || chip->isSpecial());
}

/// The chip at a place with this creation index, or none.
SlotEntity* FindSlot(const Services& services, RemovedIndex removed);

void SwapPosition(SlotEntity& a, SlotEntity& b);

/// Has a command played when the chip has come as far on its path as it is now, after those attached before.
void AddTriggerByPath(SlotEntity& chip, FieldCommandPtr command);
void AddLayerTriggerByPath(SlotEntity& chip, int layersLeft);
void AddDestroyTriggerByPath(SlotEntity& chip, const std::string& triggerId);

using ColorsCount = std::vector<std::pair<SlotColor, int>>;
void Count(ColorsCount& colors, SlotColor color);
/// How many chips of each colour pass the test, the most common first; of equals the one met first.
ColorsCount GetFieldColorsCount(const Services& services, bool (*test)(const SlotEntity&, const CellEntity&));

/// The first chip, in random order, on a cell not locked for removal that passes the test.
std::optional<Index2D> GetFirstAvailableIndex(Services& services,
                                              const std::function<bool(const SlotEntity&)>& test);
/// The first cell, in random order, that passes the test.
std::optional<Index2D> GetFirstAvailableCell(Services& services,
                                             const std::function<bool(const CellEntity&)>& test);

} // namespace Tallow::QuillEngine
