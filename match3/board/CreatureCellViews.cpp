/*
 * Shows four kinds of creature on the board's cells and plays their sounds, clips and effects as
 * they appear or are removed. Activate reacts to a layer coming into play, and Destroy plays the
 * farewell before it hands over to BaseCellView::Destroy. Where a clip is awaited, the base
 * removal starts only after that clip's time. Mole and snail choose by _layer, the pig by the
 * source of removal, the mouse by its type flags.
 */
#include "match3/board/CreatureCellViews.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/EffectsManager.h"
#include "match3/board/FieldSound.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(MoleCellView);
REGISTER_COMPONENT(SnailCellView);
REGISTER_COMPONENT(PigCellView);
REGISTER_COMPONENT(MouseCellView);

// Waits by the clock for the clip's length, so whatever awaits this goes on only after that time.
Task<> CreatureCellView::PlayToEnd(const char* state) {
    PlayState(state);
    co_await Seconds(ClipLength(state));
}

void MoleCellView::SetLayer(int layer) {
    _layer = layer;
    mole->SetActive(layer > 1);
}

void MoleCellView::Activate(bool onCreate) {
    if (onCreate) return;
    PlayFieldSound(AudioClipNames::MoleAppear);
    PlayState(AnimatorTriggerTypes::Show);
}

// Above layer 1 the removal waits for the Hide clip. At layer 1 the effect plays on its own and
// the base removal follows at once.
Task<> MoleCellView::Destroy(RemoveSource source) {
    if (_layer > 1) {
        PlayFieldSound(AudioClipNames::MoleHide);
        co_await PlayToEnd(AnimatorTriggerTypes::Hide);
    } else {
        PlayFieldSound(AudioClipNames::MoleDestroyed);
        EffectsManager::PlayEffect(EffectsType::HoleDestroy, Transform().Position());
    }
    co_await BaseCellView::Destroy(source);
}

// The creation flag is ignored: a snail at layer 1 starts hidden and ready, whether it was just
// created or uncovered later.
void SnailCellView::Activate(bool) {
    if (_layer > 1) return;
    PlayState("Hidden");
    _isReadyToRemove = true;
}

Task<> SnailCellView::Destroy(RemoveSource source) {
    if (_layer > 1) {
        PlayFieldSound(AudioClipNames::SnailDisappear);
        co_await PlayToEnd(AnimatorTriggerTypes::Hide);
        // Set after the wait, so the flag stays unset by this call while the clip runs. The other
        // branch leaves it alone, since Activate sets it at layer 1.
        _isReadyToRemove = true;
    } else {
        PlayFieldSound(AudioClipNames::SnailDestroy);
        EffectsManager::PlayEffect(EffectsType::SnailDisappear, Transform().Position());
        co_await PlayToEnd(AnimatorTriggerTypes::Destroy);
    }
    co_await BaseCellView::Destroy(source);
}

void PigCellView::Activate(bool onCreate) {
    if (onCreate) return;
    PlayFieldSound(AudioClipNames::PigAppear);
    PlayState(AnimatorTriggerTypes::Show);
}

Task<> PigCellView::Destroy(RemoveSource source) {
    // Every source but Directly counts as an escape and plays the Hide clip.
    bool isCaught = source == RemoveSource::Directly;
    PlayFieldSound(isCaught ? AudioClipNames::PigDestroyed : AudioClipNames::PigHide);
    co_await PlayToEnd(isCaught ? AnimatorTriggerTypes::Destroy : AnimatorTriggerTypes::Hide);
    co_await BaseCellView::Destroy(source);
}

void MouseCellView::SetType(QuillEngine::MouseTypes type) {
    using enum QuillEngine::MouseTypes;
    _type = type;
    // Top and Single exclude each other: both need the Top flag, and HasMouse decides between
    // them.
    Object().Find("Top")->SetActive(Has(Top) && !HasMouse());
    Object().Find("Tile")->SetActive(type == Normal);
    Object().Find("Bottom")->SetActive(type == Bottom);
    Object().Find("Single")->SetActive(Has(Top) && HasMouse());
    Object().Find("Body")->SetActive(HasMouse());
}

void MouseCellView::ChangeSpriteToTop() {
    using enum QuillEngine::MouseTypes;
    // HasMouse is asked before SetType stores the new type, so a mouse that is there now keeps its
    // body.
    SetType(HasMouse() ? Top | Bottom : Top);
}

Task<> MouseCellView::Destroy(RemoveSource source) {
    PlayFieldSound(HasMouse() ? AudioClipNames::MouseDestroy : AudioClipNames::MouseTileDestroy);
    // Without a mouse there is no clip to wait for, and the ground effect starts at once.
    if (HasMouse()) co_await PlayToEnd(AnimatorTriggerTypes::Hide);
    EffectsManager::PlayEffect(EffectsType::MouseGroundDestroy, Transform().Position());
    co_await BaseCellView::Destroy(source);
}

} // namespace Tallow
