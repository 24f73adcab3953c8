#pragma once
#include "match3/board/motion/EffectsManager.h"
#include "match3/works/IFieldWork.h"

namespace Tallow {

using QuillEngine::RemovedIndex;

/// The base of works that take chips and cell layers off the board, and tell the goals of them.
class BaseDestroyWork : public BaseFieldWork {
protected:
    using BaseFieldWork::BaseFieldWork;

    /// The chip takes a hit; with its last layer it is gone.
    void RemoveSlot(ISlotView& slot, Index2D index, std::optional<RemoveSources> source = {});
    /// The top layer is gone.
    void RemoveCell(Index2D index, RemoveSource source);
    /// This layer is gone.
    void RemoveCell(const RemovedIndex& layer, RemoveSource source);
    /// So many layers are gone from the top, and what depends on them is drawn anew.
    void RemoveLayers(Index2D index, int count);
    /// Hits are still being shown.
    bool IsRemoving() const { return _removing > 0; }

private:
    Task<> PlayHit(SlotHandle slot, Index2D index, std::optional<RemoveSources> source);
    /// Counts the layer for its goal, and tells whether it is seen flying there.
    bool FliesToGoal(ICellView& cell, ICellView* layer, RemoveSource source);
    int _removing = 0;
};

/// The base of the ways in which a removal is shown. Which one is chosen lies in what caused the removal.
class BaseRemoveSubWork : public BaseDestroyWork {
public:
    BaseRemoveSubWork(IGameWorkedGameFieldView& field, const QuillEngine::DestroyItemsCommand& command)
        : BaseDestroyWork(field), Command(command) {}

    /// Ends when all cells are hit; what changes with them can be refreshed then.
    virtual Task<> Remove() = 0;
    /// Ends when all that has been seen.
    virtual Task<> Finish();

protected:
    /// With an effect in the chip's colour. Without a chip there, it only warns.
    void RemoveSlotIfExists(Index2D index, EffectsType effect, std::optional<RemoveSources> source);
    /// Every layer that the command lists.
    void RemoveAllCells();
    /// As many layers as the command lists there.
    void RemoveCellsAtIndex(Index2D index);

    static bool Contains(const std::vector<RemovedIndex>& list, Index2D index) {
        return std::ranges::count(list, index, &RemovedIndex::Index) > 0;
    }
    const QuillEngine::DestroyItemsCommand& Command;
};

} // namespace Tallow
