/*
 * Throws special chips onto the board and adds each one when its flight has landed. A flight's
 * callback sets a Completion that the coroutine awaits. AddRainbowWork replaces one chip;
 * FinalBlastWork starts a row of throws with pauses between them and ends when the last has
 * finished.
 */
#include "match3/works/ThrowWorks.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/FinalBlastData.h"
#include "match3/board/FieldSound.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/motion/FinalGameTweenManager.h"
#include "match3/board/motion/RainbowGameTweenManager.h"

namespace Tallow {

Task<> AddRainbowWork::Throw() {
    _gameField.OnUserAction(); // a hint may speak of the chip that goes
    Completion<> landed;
    RainbowGameTweenManager::Instance()->ThrowRainbow(
        CamerasContainer->WorldToUI(CellAt(_slot.Position)->Transform().Position()),
        FieldSizeController->ReversedRatio(), [landed] { landed.Set(); });
    co_await landed;
    // The old chip stays in its cell during the flight and is collected just before the new one
    // takes its place.
    CollectSlot(_slot.Position);
    AddSlotView(_slot)->Appear();
}

/// Each throw sounds higher: many share the steps of the scale.
static void PlayThrowSound(size_t thrown, size_t all) {
    // Up to ten throws each get their own step; with 20, two share one, and the last gives 19 * 10
    // / 20 = 9. The max also rules out a division by zero.
    constexpr size_t Steps = 10;
    EnvironmentSoundController::AudioIndexedRequest<PlayFieldEffectCommand>(
        AudioClipNames::MovesToBooster, int(thrown * Steps / std::max(all, Steps)), 0);
}

Task<> FinalBlastWork::ThrowAll() {
    auto data = DataHolder::Instance().TryGetData<FinalBlastData>();
    std::vector<Task<>> throws;
    for (const auto& slot : _slots) {
        // The skip flag is read anew on each round, so a skip in the middle drops the remaining
        // pauses and sounds, while the counter still goes down for each chip.
        if (!throws.empty() && !GoalsView->IsSkipped) co_await Seconds(GameM3Settings::FinalBlastDelay);
        GoalsView->Decrement(data ? data->MoveToBoosterRatio : 0);
        if (!GoalsView->IsSkipped) PlayThrowSound(throws.size(), _slots.size());
        throws.push_back(Throw(slot));
    }
    co_await AllOf(std::move(throws));
}

Task<> FinalBlastWork::Throw(const QuillEngine::CreatableSlot& slot) {
    if (!GoalsView->IsSkipped) {
        Completion<> landed;
        FinalGameTweenManager::Instance()->Throw(
            CamerasContainer->WorldToUI(CellAt(slot.Position)->Transform().Position()),
            [landed] { landed.Set(); });
        co_await landed;
    }
    AddSlotViewWithAppear(slot);
}

} // namespace Tallow
