/*
 * Shows the player's swipe, either as a swap or as a bump against a fence. A swap starts a tween
 * for each chip and at once exchanges the two entries in the board's table, so the table runs
 * ahead of the picture. SwitchSlotsWork is done when its count of moving chips is back at zero,
 * FenceSlotsWork when its tween calls back.
 */
#include "match3/works/SwipeWorks.h"

#include "framework/events/EventsBus.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/EffectsManager.h"
#include "match3/board/GameAudioEffects.h"
#include "match3/board/GameTweenManager.h"
#include "match3/board/SlotViews.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {

void SwitchSlotsWork::Start() {
    _gameField.OnUserAction();
    auto [first, second] = std::pair(_command->FirstIndex, _command->SecondIndex);
    ISlotView* from = SlotAt(first);
    ISlotView* to = SlotAt(second);
    if (!from) throw InvalidOperationError("No chip to swap at " + first.ToString());
    // Must come before the table changes: it looks up the chip at the first index, which is empty
    // afterwards if the chip went to an empty place.
    ShowEffects();
    Move(*from, to, second, true);
    if (to) Move(*to, from, first, false);
    _gameField.SlotViews()[second] = from;
    _gameField.SlotViews()[first] = to;
    EventsBus::Publish(SwapSlotsEvent{});
    PlaySound(_command->IsUserActionSwipe ? AudioClipNames::SwipeStarted : AudioClipNames::MissClick);
}

void SwitchSlotsWork::ShowEffects() const {
    glm::vec3 from = SlotAt(_command->FirstIndex)->Transform().Position();
    // Taken from the cell, not from a chip, because the second place may be empty.
    glm::vec3 to = CellAt(_command->SecondIndex)->Transform().Position();
    EffectsManager::PlayEffect(EffectsType::Switch, from);
    EffectsManager::PlayEffect(EffectsType::Switch, to);
    auto* swipe = EffectsManager::PlayEffect(EffectsType::SwipeCell, from,
                                             [&](SceneObject& effect) { BoardGeometry::Rotate(effect, to - from); });
    if (swipe) GameTweenManager::Instance()->SwitchCellEffectTween(swipe->Object(), to);
}

void SwitchSlotsWork::Move(ISlotView& slot, ISlotView* other, Index2D to, bool isMain) {
    // Counted before the tween starts, so that IsDone can't be true in between. Two chips bring it
    // to 2 and each arrival takes one off; with an empty place it only reaches 1.
    ++_moving;
    // The dragged chip passes in front of the other.
    glm::vec3 rest = BoardGeometry::RestOf(to), way = isMain && other ? rest - glm::vec3(0, 0, 1) : rest;
    // The count drops before the handle is checked, so a chip that vanished on its way can't keep
    // the work open. The main chip travelled at rest.z - 1 if it had a partner, and here it gets
    // its own depth back. Holding self keeps the work alive until the call.
    auto arrive = [this, self = shared_from_this(), moved = Handle(&slot), rest] {
        --_moving;
        if (!moved) return;
        glm::vec3 place = moved->Transform().LocalPosition();
        moved->Transform().SetLocalPosition({place.x, place.y, rest.z});
    };
    // An egg stands beside the blast that it has set off, in its own size.
    bool isEggAtBlast = slot.Type() == SlotType::Egg && dynamic_cast<CrossSlotView*>(other);
    auto settle = [moved = Handle(&slot), isEggAtBlast] {
        if (moved && isEggAtBlast) moved->Transform().SetLocalScale(glm::vec3(1));
    };
    GameTweenManager::Instance()->SwitchSlotTween(slot.Transform(), way, isMain, arrive, settle);
}

void FenceSlotsWork::Start() {
    ISlotView* slot = SlotAt(_command->FirstIndex);
    if (!slot) throw InvalidOperationError("No chip to swipe at " + _command->FirstIndex.ToString());
    GameTweenManager::Instance()->FenceSlotTween(slot->Transform(), _command->Direction,
                                                 [this, self = shared_from_this()] { _isDone = true; });
}

} // namespace Tallow
