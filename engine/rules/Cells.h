#pragma once
#include "engine/Services.h"

/// Questions about a cell and changes of its stack of layers. Most ask its surface: the top layer, or the
/// cell itself when it has none. A set of actions or removals counts only when all of it is there.
namespace Tallow::QuillEngine {

inline const CellEntity& Surface(const CellEntity& cell) {
    return cell.hasChildCell() ? *cell.childCell() : cell;
}
/// The top layer of a cell or what lies under a layer, or none.
inline CellEntity* Below(const CellEntity& cell) { return cell.hasChildCell() ? cell.childCell() : nullptr; }
/// The uppermost layer of this type on a cell, or none.
CellEntity* FindLayer(const CellEntity& cell, CellType type);
/// Whether a place is on the board and no hole.
bool HasCell(const Services& services, Index2D index);

/// Whether a chip may stand here.
inline bool IsAvailableForSlot(const CellEntity& cell) {
    const CellEntity* layer = &Surface(cell);
    while (layer->isTransparent() && layer->hasChildCell()) layer = layer->childCell();
    return layer->isAvailableForSlot();
}
/// Asks down through transparent layers.
inline bool IsLockedForActions(const CellEntity& cell, ActionType actions) {
    const CellEntity* layer = &Surface(cell);
    while (!(layer->hasLockedForActions() && HasAll(layer->lockedForActions(), actions))) {
        if (!layer->isTransparent() || !layer->hasChildCell()) return false;
        layer = layer->childCell();
    }
    return true;
}
/// Whether the surface locks anything.
inline bool HasLockedForActions(const CellEntity& cell) { return Surface(cell).hasLockedForActions(); }
inline bool IsSlotDisabled(const CellEntity& cell) { return Surface(cell).isSlotDisabled(); }

/// Whether this very cell or layer answers to the removal.
inline bool HasTriggerType(const CellEntity& cell, RemoveTriggerType trigger) {
    return cell.hasDestructable() && HasAll(cell.destructable(), trigger);
}
inline bool IsDestructable(const CellEntity& cell) { return Surface(cell).hasDestructable(); }
inline bool IsDestructable(const CellEntity& cell, RemoveTriggerType trigger) {
    return HasTriggerType(Surface(cell), trigger);
}

inline bool IsCellType(const CellEntity& cell, CellType type) {
    return cell.hasCellType() && cell.cellType() == type;
}
inline bool HasTopChildWithType(const CellEntity& cell, CellType type) {
    return cell.hasChildCell() && IsCellType(*cell.childCell(), type);
}
bool HasChildWithType(const CellEntity& cell, CellType type);
bool HasWheatOnTop(const CellEntity& cell);
inline bool HasLiana(const CellEntity& cell, LianaTypes state) {
    return HasTopChildWithType(cell, CellType::Liana) && cell.childCell()->additionalData() == int(state);
}

/// Whether the cell has one layer and that lies over the real top.
inline bool IsOnlyTopLevel(const CellEntity& cell) {
    return cell.hasChildCell() && cell.childCell()->isTopLevel() && !cell.childCell()->hasChildCell();
}
inline bool IsAvailableForCovering(const CellEntity& cell) {
    return cell.isComposite() && (!cell.hasChildCell() || IsOnlyTopLevel(cell));
}
inline bool IsAvailableForBoxes(const CellEntity& cell) {
    return !cell.hasChildCell() || cell.childCell()->isCovering();
}
inline bool IsAvailableForWater(const CellEntity& cell) {
    return !cell.hasChildCell() || cell.childCell()->isAvailableForWater();
}
/// Whether a pig may come up here: on dirt, or on dirt under an open liana.
bool IsAvailableForPigAppear(const CellEntity& cell);

/// A place whose chip can take part in a match
inline bool IsSlotAvailable(const CellEntity* cell) {
    return cell && IsAvailableForSlot(*cell) && !IsSlotDisabled(*cell);
}
/// A place from which a chip can be moved
inline bool IsPlaceAvailable(const CellEntity* cell) {
    return cell && IsAvailableForSlot(*cell) && !HasLockedForActions(*cell);
}
/// Neither a chip nor a layer here.
bool IsEmpty(const Services& services, Index2D index);

/// Takes out the layer directly beneath; what lay under it moves up.
CellEntity& TakeChild(CellEntity& parent);
/// Makes a layer during play; it isn't in a stack yet.
CellEntity& GenerateChild(Services& services, Index2D index, CellType type, int layer = 1);
/// Counts a fall step in which the chip here couldn't move.
inline void IncrementGenerateOrder(CellEntity& cell) {
    cell.ReplaceGenerateOrder(cell.hasGenerateOrder() ? cell.generateOrder() + 1 : 0);
}

} // namespace Tallow::QuillEngine
