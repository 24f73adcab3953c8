/*
 * Gives the animals of the board their idle poses, their entrances and their exits. Activate puts
 * the rig at rest or plays an entry clip, and Destroy plays the exit before it awaits
 * BaseCellView::Destroy, so the view outlasts its own clip. For the mole, the snail and the mouse,
 * the layer or type set beforehand decides which branch is taken.
 */
#include "match3/board/cells/CreatureCellViews.h"

#include "match3/board/FieldSound.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/board/motion/Flights.h"
#include "platform/core/Random.h"

namespace Tallow {

REGISTER_COMPONENT(MoleCellView);
REGISTER_COMPONENT(SnailCellView);
REGISTER_COMPONENT(PigCellView);
REGISTER_COMPONENT(MouseCellView);

void MoleCellView::SetLayer(int layer) {
    _layer = layer;
    // The rig is on only above layer 1. At layer 1 Activate has nothing to play, and Destroy uses
    // an effect in place of a clip.
    ShowFigure(layer > 1);
}

void MoleCellView::Activate(bool onCreate) {
    if (_layer == 1) return;
    if (onCreate) return Rest("idle");
    PlayFieldSound(AudioClipNames::MoleAppear);
    Act("jump out", "idle");
}

Task<> MoleCellView::Destroy(RemoveSource source) {
    if (_layer > 1) {
        PlayFieldSound(AudioClipNames::MoleHide);
        // PlayNext lets a "jump out" that is still running end first, so a mole hit on arrival
        // doesn't break off its entrance.
        co_await PlayNext("jump in");
    } else {
        PlayFieldSound(AudioClipNames::MoleDestroyed);
        EffectsManager::PlayEffect(EffectsType::HoleDestroy, Transform().Position());
    }
    co_await BaseCellView::Destroy(source);
}

void SnailCellView::Activate(bool) {
    if (_layer > 1) return Rest("00_idle");
    // At layer 1 the snail is in its shell from the start, so it is ready at once. Above that, the
    // flag waits for Destroy.
    Tasks().Run(Figure().Play("03_hide", true));
    _isReadyToRemove = true;
}

Task<> SnailCellView::Destroy(RemoveSource source) {
    if (_layer > 1) {
        PlayFieldSound(AudioClipNames::SnailDisappear);
        co_await Figure().Play("03_hide");
        // Set only after the clip has ended, so IsReadyToRemove stays false while the snail is
        // still hiding.
        _isReadyToRemove = true;
    } else {
        PlayFieldSound(AudioClipNames::SnailDestroy);
        EffectsManager::PlayEffect(EffectsType::SnailDisappear, Transform().Position());
        co_await Figure().Play("04_disappear");
    }
    co_await BaseCellView::Destroy(source);
}

void PigCellView::Activate(bool onCreate) {
    if (onCreate) return Rest("02_idle");
    PlayFieldSound(AudioClipNames::PigAppear);
    Act("01_appear", "02_idle");
}

Task<> PigCellView::Destroy(RemoveSource source) {
    // Compared for equality, so a combination of sources that includes Directly also takes the
    // hiding branch.
    bool isCaught = source == RemoveSource::Directly;
    PlayFieldSound(isCaught ? AudioClipNames::PigDestroyed : AudioClipNames::PigHide);
    if (isCaught)
        Flights::LeaveBehind(Transform(), piggy);
    else
        co_await PlayNext("03_dissappear");
    co_await BaseCellView::Destroy(source);
}

void MouseCellView::SetType(QuillEngine::MouseTypes type) {
    using enum QuillEngine::MouseTypes;
    // Stored first, because Has and HasMouse below read it. Top alone shows "Top"; Bottom alone
    // shows "Bottom" and the rig; Top | Bottom shows "Single" and the rig, as neither of the other
    // two tests holds.
    _type = type;
    Object().Find("Top")->SetActive(Has(Top) && !HasMouse());
    Object().Find("Tile")->SetActive(type == Normal);
    Object().Find("Bottom")->SetActive(type == Bottom);
    Object().Find("Single")->SetActive(Has(Top) && HasMouse());
    ShowFigure(HasMouse());
}

void MouseCellView::ChangeSpriteToTop() {
    using enum QuillEngine::MouseTypes;
    // A part with the mouse keeps its Bottom flag, so it turns into "Single" and the rig stays on.
    SetType(HasMouse() ? Top | Bottom : Top);
}

void MouseCellView::Activate(bool) {
    if (HasMouse()) Rest(Random::Looks().Next(2) ? "idle_1" : "idle_2");
}

Task<> MouseCellView::Destroy(RemoveSource source) {
    PlayFieldSound(HasMouse() ? AudioClipNames::MouseDestroy : AudioClipNames::MouseTileDestroy);
    if (HasMouse()) co_await Figure().Play("escape");
    EffectsManager::PlayEffect(EffectsType::MouseGroundDestroy, Transform().Position());
    co_await BaseCellView::Destroy(source);
}

} // namespace Tallow
