#pragma once
#include "engine/Services.h"

/// How cells lose layers and chips are hit, with the events that goals and obstacles count.
namespace Tallow::QuillEngine {

/// Takes the top layer of a cell, if it answers to this removal, and tells whether it did. Otherwise the
/// layer is marked as having withstood it, or set off.
bool FireOnRemoveCells(Services& services, CellEntity& cell, RemoveSource source, RemoveTriggerType trigger);
/// Takes layer after layer until none is left or one can't be taken. Returns how many went.
int DestroyAllChildren(Services& services, CellEntity& cell, RemoveTriggerType trigger);

/// Takes the top layer at each place; returns what went, in that order.
std::vector<RemovedIndex> ProcessRemovedCellIndexes(Services& services, const std::vector<Index2D>& indexes,
                                                    RemoveTriggerType trigger);
/// Hits the cells under a match, a blast or a bonus: only those whose chip is gone, since a chip that
/// survives shields its cell. With `chips`, the layers next to these chips are damaged too. Obstacles that
/// were set off remember the removal.
RemovedCellIndexes ProcessRemovedInteractionCellIndexes(Services& services,
                                                        const std::vector<Index2D>& indexes,
                                                        RemoveTriggerType trigger,
                                                        const std::vector<RemovedIndex>& chips = {});
/// Tells the falling rules and the moles which layers went.
void UpdateRemovedCells(Services& services, const RemovedCellIndexes& removed);

/// Whether a match next to this place damages its chip.
bool IsAvailableForRemoveAround(const Services& services, Index2D index);

/// The chips next to these that are damaged so, each once.
std::vector<RemovedIndex> GetSlotsAround(const Services& services, const std::vector<RemovedIndex>& chips);
/// Hits each chip once: ice goes first, then a layer, at last the chip itself. Those that are gone are
/// skipped.
void RemoveSlotsInIndexes(Services& services, const std::vector<RemovedIndex>& chips);
/// Hits a chip until nothing of it is left.
void RemoveWholeSlot(Services& services, SlotEntity& chip);

} // namespace Tallow::QuillEngine
