/*
 * Changes the cells of the board: builds them at the start, adds layers, redraws spreading ground
 * and shows withstood hits. Three of the works do everything in `Start` and are done at once. The
 * ground update is a task, because water waits before it is drawn.
 */
#include "match3/works/CellWorks.h"

#include "match3/board/FieldSound.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/cells/CellProcessors.h"

namespace Tallow {

void AddCellsWork::Start() {
    for (const auto& [index, cell] : _command->Cells) AddCell(index, cell);
    // The processors and the back get the whole list of cells, so they come after the loop that
    // has put every view in its place.
    for (const auto& processor : MakeCellProcessors())
        if (processor->IsReady(_command->Cells)) processor->Process(_gameField);
    _gameField.BuildBack(_command->Cells);
    _isDone = true;
}

void AddCellsWork::AddCell(Index2D index, const QuillEngine::CreatableCell& cell) {
    BaseCellView& view = ViewCellFactory->CreateCellView(cell);
    GameFieldExtension::InitView(_gameField, view, index);
    _gameField.CellViews()[index] = &view;
    ViewCellFactory->AddCellStatusView(view, cell);
    // The layers hang in a chain, each one the child of the one before. They are added to the
    // front in that order, so the last of the chain ends on top.
    for (auto* layer = cell.childCell.get(); layer; layer = layer->childCell.get()) {
        view.AddChild(ViewCellFactory->CreateCellView(*layer), CompositeCellPositionState::Front, false);
        if (layer->cellType == CellType::AppleGirl) GoalsView->AppleGirlIndex = index;
    }
    view.Activate(true);
}

void AddCellWork::Start() {
    ICellView& cell = *CellAt(_command->Index);
    ICellView* top = cell.TryGetChild(false);
    bool isOnTop = _command->PositionState != CompositeCellPositionState::Behind;
    // The old top is fetched and hidden before the new layer is added; afterwards the top would be
    // the new one. A layer that goes behind leaves the top as it is.
    if (isOnTop && top && !top->IsVisibleUnderLayers()) top->Transform().SetActive(false);
    cell.AddChild(ViewCellFactory->CreateCellView(_command->Cell), _command->PositionState, true);
    GoalsView->OnCreatedCell(_command->Cell.cellType);
    _isDone = true;
}

Task<> UpdateFieldWork::Update() {
    // Wheat skips the wait and is redrawn at once; for other types the task ends without doing
    // anything.
    if (_cellType == CellType::Water) {
        PlayFieldSound(AudioClipNames::WaterAppear);
        co_await Seconds(GameM3Settings::WaterAppearDelay);
    }
    if (_cellType == CellType::Water || _cellType == CellType::Wheat) UpdateGround(_gameField, _cellType);
}

void EvadeCellsWork::Start() {
    for (Index2D index : _command->Indexes)
        if (ICellView* top = TopLayerAt(index)) top->EvadeDestroy();
    _isDone = true;
}

} // namespace Tallow
