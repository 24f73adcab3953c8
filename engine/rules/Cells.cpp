/*
 * Answers questions about the stack of layers at a place and edits it. A cell links to the layer
 * beneath it as its child, so searches walk downwards from the cell.
 */
#include "engine/rules/Cells.h"

#include "engine/factories/CellFactory.h"

namespace Tallow::QuillEngine {

// The search starts below the given cell, which is itself never returned.
CellEntity* FindLayer(const CellEntity& cell, CellType type) {
    CellEntity* layer = Below(cell);
    while (layer && !IsCellType(*layer, type)) layer = Below(*layer);
    return layer;
}

bool HasCell(const Services& services, Index2D index) {
    auto* cell = services.Cell(index);
    return cell && !cell->isHole();
}

bool HasChildWithType(const CellEntity& cell, CellType type) { return FindLayer(cell, type) != nullptr; }

bool HasWheatOnTop(const CellEntity& cell) {
    const CellEntity* top = Below(cell);
    return top && (IsCellType(*top, CellType::Wheat) ||
                   (top->isTopLevel() && HasTopChildWithType(*top, CellType::Wheat)));
}

bool IsAvailableForPigAppear(const CellEntity& cell) {
    return HasTopChildWithType(cell, CellType::Dirt) ||
           (HasLiana(cell, LianaTypes::Open) && HasTopChildWithType(*cell.childCell(), CellType::Dirt));
}

bool IsEmpty(const Services& services, Index2D index) {
    auto* cell = services.Cell(index);
    // A place with no cell, or with a hole, also counts as empty as long as no chip is there.
    return !services.Slot(index) && (!cell || cell->isHole() || !cell->hasChildCell());
}

// Unlinks the child but doesn't destroy it. From A over B over C it returns B alone and leaves A
// over C. The parent must have a child.
CellEntity& TakeChild(CellEntity& parent) {
    CellEntity& child = *parent.childCell();
    if (child.hasChildCell()) {
        parent.ReplaceChildCell(child.childCell());
        child.RemoveChildCell();
    } else {
        parent.RemoveChildCell();
    }
    return child;
}

CellEntity& GenerateChild(Services& services, Index2D index, CellType type, int layer) {
    auto& cell = CreateCell(services.contexts.cell, type, index);
    if (layer < 2)
        Decorate(cell, type);
    else
        DecorateWithLayer(cell, type, layer);
    services.events.OnCellCreated.Raise(type);
    return cell;
}

} // namespace Tallow::QuillEngine
