#pragma once
#include "match3/board/IGameWorkedGameFieldView.h"

namespace Tallow {

/// Questions that the works ask of the board.
namespace GameFieldExtension {

/// Puts a new view among its kind, at its place.
void InitView(IGameWorkedGameFieldView& field, ISlotView& view, Index2D index);
void InitView(IGameWorkedGameFieldView& field, ICellView& view, Index2D index);
/// Whether this very chip is there and may be removed.
bool IsSlotReady(IGameWorkedGameFieldView& field, const QuillEngine::RemovedIndex& data);
bool IsIced(const ISlotView& view);
bool IsCellReady(IGameWorkedGameFieldView& field, const QuillEngine::RemovedIndex& data);
/// What lies uppermost on the cell at a place, or none.
ICellView* TopLayerAt(IGameWorkedGameFieldView& field, Index2D index);
/// The uppermost layer of this class on the cell at a place, covered or not; or none.
template <class View>
View* LayerAt(IGameWorkedGameFieldView& field, Index2D index) {
    ICellView* cell = field.CellViews().GetItem(index);
    std::function isView = [](const ICellView& layer) {
        return dynamic_cast<const View*>(&layer) != nullptr;
    };
    return cell ? dynamic_cast<View*>(cell->TryGetChild(isView)) : nullptr;
}
/// Whether a layer of this type lies uppermost anywhere.
bool HasTopLayer(IGameWorkedGameFieldView& field, CellType type);
/// Whether a special chip's blast did it.
inline bool IsCross(std::optional<RemoveSources> source) {
    return source && *source <= RemoveSources::Barrel;
}

} // namespace GameFieldExtension
} // namespace Tallow
