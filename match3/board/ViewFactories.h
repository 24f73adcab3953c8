#pragma once
#include "framework/container/Dependency.h"
#include "match3/board/cells/BaseCellView.h"
#include "match3/board/slots/ChipPools.h"

namespace Tallow {

using SlotsProviders = std::vector<std::shared_ptr<ISlotsProvider>>;

/// Makes chip views.
class ViewSlotFactory : public IDependent {
public:
    Dependency<SlotsProviders> Providers{this};

    /// From its pool if it has one.
    BaseSlotView& CreateSlotView(const QuillEngine::CreatableSlot& slot) const;
    BaseSlotView& CreateSlotView(SlotType type) const;
};

/// Makes the views of cells and their layers.
class ViewCellFactory {
public:
    BaseCellView& CreateCellView(CellType type) const;
    /// With the state of the engine's cell: layers, directions and the like.
    BaseCellView& CreateCellView(const QuillEngine::CreatableCell& cell) const;
    /// Basket, fence and portals, which sit on a cell.
    void AddCellStatusView(BaseCellView& parent, const QuillEngine::CreatableCell& cell) const;
};

} // namespace Tallow
