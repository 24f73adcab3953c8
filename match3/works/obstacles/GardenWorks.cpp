/*
 * Passes garden commands on to the cell views. Each work does everything inside Start and sets
 * _isDone there, so it never holds up the works after it; a cell without the expected view is
 * skipped.
 */
#include "match3/works/obstacles/GardenWorks.h"

#include "engine/level/Honeycombs.h"
#include "match3/board/cells/HoneyCellView.h"
#include "match3/board/cells/PlantCellViews.h"

namespace Tallow {

// The step never falls: a bed at 3 that gets a late 2 stays at 3.
void FlowerbedStepWork::Start() {
    // Matches that play side by side may end in another order than the engine's.
    if (auto* bed = LayerAt<FlowerbedCellView>(_index))
        bed->SetAdditionalData(std::max(_step, bed->AdditionalData()));
    _isDone = true;
}

void FlowerbedActivateWork::Start() {
    if (auto* bed = LayerAt<FlowerbedCellView>(_index)) bed->Throw();
    _isDone = true;
}

void LianaActivateWork::Start() {
    for (Index2D index : _indexes)
        if (auto* liana = LayerAt<LianaCellView>(index)) liana->SwitchState();
    _isDone = true;
}

void AddHoneyWork::Start() {
    for (const auto& comb : _combs) {
        // Only the view at the corner gets the size, and it stands for the whole comb.
        auto [corner, size] = QuillEngine::GetHoneyArea(comb);
        if (auto* honey = LayerAt<HoneyCellView>(corner)) honey->SetHoney(size.x, size.y);
    }
    _isDone = true;
}

void RemoveHoneyWork::Start() {
    // The creation index picks the layer, wherever it lies in the cell.
    for (auto [index, creationIndex] : _layers)
        if (ICellView* honey = CellAt(index)->TryGetChild(creationIndex, true))
            _gameField.PlaybackTasks().Run(honey->Destroy(RemoveSource::Directly));
    _isDone = true;
}

} // namespace Tallow
