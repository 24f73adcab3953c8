/*
 * Animates creepers, rose beds and wheat. A creeper's state changes at once and its clip follows.
 * A flowerbed keeps the stage it was told apart from the one it shows: SetAdditionalData and Throw
 * change the numbers, and a single Grow task plays clips until the picture agrees with them.
 */
#include "match3/board/cells/PlantCellViews.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/FieldSound.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/session/hud/GoalsView.h"
#include "platform/core/Text.h"

namespace Tallow {

using QuillEngine::LianaTypes;

REGISTER_COMPONENT(LianaCellView);
REGISTER_COMPONENT(FlowerbedCellView);
REGISTER_COMPONENT(WheatCellView);

void LianaCellView::SetAdditionalData(int data) {
    _state = LianaTypes(data);
    if (_state == LianaTypes::Open) Tasks().Run(Figure().Play("open", true));
}

void LianaCellView::SwitchState() {
    PlayFieldSound(AudioClipNames::LianaAppear);
    _state = _state == LianaTypes::Close ? LianaTypes::Open : LianaTypes::Close;
    Tasks().Run(Figure().Play(_state == LianaTypes::Open ? "open" : "close"));
}

Task<> LianaCellView::Destroy(RemoveSource source) {
    PlayFieldSound(AudioClipNames::LianaDestroy);
    EffectsManager::PlayEffect(EffectsType::LianaDestroy, Transform().Position());
    return BaseCellView::Destroy(source);
}

void FlowerbedCellView::SetAdditionalData(int stage) {
    _stage = stage;
    CatchUp();
}

void FlowerbedCellView::Throw() {
    DIContainerShell::BuildUp(*this);
    GoalsView->Lock(); // the level doesn't end before the rose is on its way
    // Raised before SetAdditionalData, which may start Grow at once. Every rose owed stands for
    // one Lock, which Grow gives back with one Unlock.
    ++_rosesOwed;
    SetAdditionalData(0);
}

void FlowerbedCellView::CatchUp() {
    // A Grow that is already running reads the fields again after each clip, so a second one isn't
    // started.
    if (!std::exchange(_isGrowing, true)) Tasks().Run(Grow());
}

Task<> FlowerbedCellView::Grow() {
    // If stage 1 is shown when Throw comes, it plays stage 3, sends the rose off, plays stage 0
    // and stops.
    while (_rosesOwed > 0 || _shownStage != _stage) {
        if (_rosesOwed == 0) {
            co_await Show(_stage);
            continue;
        }
        if (_shownStage != LastStateId) co_await Show(LastStateId);
        --_rosesOwed;
        GoalsView->Unlock();
        GoalsView->TrailRose(Transform().Parent()->LocalPosition());
        co_await Show(0);
    }
    _isGrowing = false;
}

Task<> FlowerbedCellView::Show(int stage) {
    // True only while no stage has been shown; an earlier stage 0 doesn't count as none.
    bool isFirst = !std::exchange(_shownStage, stage);
    // Stage 0 plays "01"; stage 3 and above play "04".
    std::string clip = Format("0{0}", std::min(stage, LastStateId) + 1);
    co_await Figure().Play(clip, isFirst);
}

void WheatCellView::Activate(bool onCreate) {
    // If the growing clip is running, the sprite stays off here, and Grow turns it on at the end.
    if (!onCreate)
        Tasks().Run(Grow());
    else if (!Figure().IsRunning())
        _renderer->SetEnabled(true);
}

Task<> WheatCellView::Grow() {
    ShowFigure(true);
    co_await Figure().Play("animation");
    ShowFigure(false);
    _renderer->SetEnabled(true);
}

} // namespace Tallow
