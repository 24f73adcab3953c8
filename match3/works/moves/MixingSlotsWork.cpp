/*
 * Reshuffles the board in one coroutine: a banner, then the chips are taken out of their cells,
 * animated, put back elsewhere and animated again. The list that TakeSlots returns runs parallel
 * to Positioning, and PutSlots relies on that. When the command reports no success, a banner
 * without its caption and the start window follow, whether or not chips were moved.
 */
#include "match3/works/moves/MixingSlotsWork.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/BaseAnimationView.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/session/LevelEvents.h"

namespace Tallow {

Task<> MixingSlotsWork::Mix() {
    _gameField.OnUserAction();
    Analytics->OnShuffle(GameStateListener->Moves());
    if (!_command->Positioning.empty()) {
        _gameField.Lock();
        co_await ShowBanner(true);
        _gameField.Unlock();
        Slots slots = TakeSlots();
        co_await Animate(slots, AnimatorTriggerTypes::MixIn);
        PutSlots(slots);
        co_await Animate(slots, AnimatorTriggerTypes::MixOut);
    }
    if (_command->Success) co_return;
    co_await ShowBanner(false);
    StartGameWindow->Execute(NoPackage, NoPackage, true);
}

Task<> MixingSlotsWork::ShowBanner(bool withCaption) {
    auto* banner = EffectsManager::PlayEffect(EffectsType::Reshuffle, GameFieldCenterPosition->Position());
    if (!banner) co_return;
    auto texts = banner->Object().GetAllInChildren<Text>();
    if (texts.size() > 1) texts[1]->Object().SetActive(withCaption);
    Completion<> moment;
    Subscription trigger = banner->OnTrigger.Subscribe([moment] { moment.Set(); });
    // The second way out: an animation that ends without a trigger mustn't leave the shuffle
    // waiting.
    Subscription end =
        banner->AnimationComplete.Subscribe([moment](AnimatedEffectController&) { moment.Set(); });
    co_await moment;
}

MixingSlotsWork::Slots MixingSlotsWork::TakeSlots() {
    Slots slots;
    for (auto [from, to] : _command->Positioning) {
        // All cells are emptied before the first is filled. In a swap of A and B, filling B at
        // once would overwrite the chip that still has to go to A. An empty cell adds an empty
        // entry, which keeps the two lists in step.
        slots.emplace_back(SlotAt(from));
        _gameField.SlotViews()[from] = nullptr;
    }
    return slots;
}

void MixingSlotsWork::PutSlots(const Slots& slots) {
    for (size_t i = 0; i < slots.size(); ++i) {
        Index2D to = _command->Positioning[i].second;
        _gameField.SlotViews()[to] = slots[i];
        if (slots[i]) slots[i]->Transform().SetLocalPosition(FieldExtentions::RestOf(to));
    }
}

static Task<> AnimateSlot(Handle<ISlotView> slot, float delay, const char* trigger) {
    co_await Seconds(delay);
    auto* view = dynamic_cast<BaseAnimationView*>(slot.Get());
    if (!view) co_return;
    view->SetTrigger(trigger);
    co_await Seconds(view->ClipLength(trigger));
}

Task<> MixingSlotsWork::Animate(const Slots& slots, const char* trigger) {
    std::vector<Task<>> animations;
    // Chip 0 starts at once, chip 1 after MixDelay, chip 2 after twice that; empty entries take
    // their turn too.
    for (const auto& slot : slots)
        animations.push_back(AnimateSlot(slot, float(animations.size()) * GameM3Settings::MixDelay, trigger));
    co_await AllOf(std::move(animations));
}

} // namespace Tallow
