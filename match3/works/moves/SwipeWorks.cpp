/*
 * Shows the player's swipe, whether it succeeds or is stopped. SwitchSlotsWork starts a tween for
 * each chip and swaps the two entries of SlotViews in the same call, so lookups by index already
 * give the new order while the chips still move. FenceSlotsWork only starts a bump and leaves the
 * entries alone. Both keep their tweens as members, because IsDone asks those whether the motion
 * is over.
 */
#include "match3/works/moves/SwipeWorks.h"

#include "framework/events/EventsBus.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameAudioEffects.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/slots/SlotViews.h"

namespace Tallow {

void SwitchSlotsWork::Start() {
    _gameField.OnUserAction();
    auto [first, second] = std::pair(_command->FirstIndex, _command->SecondIndex);
    ISlotView* from = SlotAt(first);
    ISlotView* to = SlotAt(second);
    if (!from) throw InvalidOperationError("No chip to swap at " + first.ToString());
    // Must come before the entries are swapped: it looks up the chip at FirstIndex, and after a
    // swap with an empty place there would be none.
    ShowEffects();
    _first = Move(*from, to, second, true);
    if (to) _second = Move(*to, from, first, false);
    // Both pointers were read above, so neither write loses a chip. If the second place was empty,
    // the first one becomes null.
    _gameField.SlotViews()[second] = from;
    _gameField.SlotViews()[first] = to;
    EventsBus::Publish(SwapSlotsEvent{});
    PlayFieldSound(_command->IsUserActionSwipe ? AudioClipNames::SwipeStarted : AudioClipNames::MissClick);
}

void SwitchSlotsWork::ShowEffects() const {
    glm::vec3 from = SlotAt(_command->FirstIndex)->Transform().Position();
    // Taken from the cell, as the second place may have no chip.
    glm::vec3 to = CellAt(_command->SecondIndex)->Transform().Position();
    EffectsManager::PlayEffect(EffectsType::Switch, from);
    EffectsManager::PlayEffect(EffectsType::Switch, to);
    auto* swipe = EffectsManager::PlayEffect(
        EffectsType::SwipeCell, from, [&](SceneObject& effect) { GameUtils::Rotate(effect, to - from); });
    if (swipe) GameTweenManager::Instance()->SwitchCellEffectTween(swipe->Object(), to);
}

Tween SwitchSlotsWork::Move(ISlotView& slot, ISlotView* other, Index2D to, bool isMain) {
    SceneObject& object = slot.Transform();
    glm::vec3 finish = FieldExtentions::RestOf(to);
    // Needed only when there is a chip to pass. The tween then ends 1 off the rest position in z,
    // and arrive puts the chip right for its new cell.
    if (isMain && other) finish.z -= 1; // the dragged chip passes in front
    auto arrive = [&object, to] { FieldExtentions::ToCorrectPosition(object, to); };
    // An egg stands beside the blast that it has set off, in its own size.
    auto settle = [egg = Handle(&object),
                   isAtBlast = slot.Type() == SlotType::Egg && dynamic_cast<CrossSlotView*>(other)] {
        // Whether a blast is the neighbour was settled when the tween was made, so the other chip
        // may be gone by now; the egg itself is checked through its handle.
        if (egg && isAtBlast) egg->SetLocalScale(glm::vec3(1));
    };
    return GameTweenManager::Instance()->SwitchSlotTween(object, finish, isMain, arrive, settle);
}

void FenceSlotsWork::Start() {
    ISlotView* slot = SlotAt(_command->FirstIndex);
    if (!slot) throw InvalidOperationError("No chip to swipe at " + _command->FirstIndex.ToString());
    _bump = GameTweenManager::Instance()->FenceSlotTween(slot->Transform(), _command->Direction);
}

} // namespace Tallow
