/*
 * Places views in the board's containers and answers what may be removed or lies on top. The
 * readiness checks compare creation indexes as well as places, so a removal meant for one chip or
 * layer doesn't hit another that has since taken its place.
 */
#include "match3/board/GameFieldExtension.h"

#include "match3/board/BoardGeometry.h"
#include "match3/board/cells/BaseCellView.h"

namespace Tallow {

void GameFieldExtension::InitView(IGameWorkedGameFieldView& field, ISlotView& view, Index2D index) {
    view.Transform().SetParent(&field.SlotsTransform());
    view.Transform().SetLocalPosition(GameFieldHelper::IndexToWorld(index));
}

void GameFieldExtension::InitView(IGameWorkedGameFieldView& field, ICellView& view, Index2D index) {
    view.Transform().SetParent(&field.CellsTransform());
    view.Transform().SetLocalPosition(GameFieldHelper::IndexToWorld(index));
}

bool GameFieldExtension::IsIced(const ISlotView& view) {
    auto* iced = dynamic_cast<const IIced*>(&view);
    return iced && iced->IceLayer() > 0;
}

bool GameFieldExtension::IsSlotReady(IGameWorkedGameFieldView& field, const QuillEngine::RemovedIndex& data) {
    auto slot = field.SlotViews().GetItem(data.Index);
    if (!slot || slot->CreationIndex() != data.CreationIndex) return false;
    // Returns before the lock and the move order are looked at, so a chip with layers or ice is
    // ready in spite of both.
    if (slot->Layer() > 1 || IsIced(*slot)) return true;
    // Portals can lead it round to this place again: it goes only then.
    return !slot->IsLocked() && std::ranges::count(field.MoveOrder()[data.Index], data.CreationIndex) == 0;
}

bool GameFieldExtension::IsCellReady(IGameWorkedGameFieldView& field, const QuillEngine::RemovedIndex& data) {
    // Other kinds of cell fail the cast and, like an empty place, are not ready.
    auto* cell = dynamic_cast<NormalCellView*>(field.CellViews().GetItem(data.Index).Get());
    ICellView* top = cell ? cell->TryGetChild(false) : nullptr;
    if (!top) return false;
    // A top-level layer doesn't hold up those beneath it: the wanted one need only be in the
    // stack. Under any other top, a covered layer has to wait.
    return top->CreationIndex() == data.CreationIndex ||
           (top->IsTopLevel() && cell->TryGetChild(data.CreationIndex, false));
}

ICellView* GameFieldExtension::TopLayerAt(IGameWorkedGameFieldView& field, Index2D index) {
    ICellView* cell = field.CellViews().GetItem(index);
    return cell ? cell->TryGetChild(false) : nullptr;
}

bool GameFieldExtension::HasTopLayer(IGameWorkedGameFieldView& field, CellType type) {
    for (const Handle<ICellView>& cell : field.CellViews())
        if (const ICellView* top = cell ? cell->TryGetChild(false) : nullptr; top && top->Type() == type)
            return true;
    return false;
}

} // namespace Tallow
