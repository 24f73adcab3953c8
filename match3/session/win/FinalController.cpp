/*
 * Plays the closing show act by act and keeps the award's tallies in step with it. Each act sends
 * a command to the board and then watches until the board has played out or the player taps. A tap
 * travels up as false to `Run`, which calls `Skip` to tally the rest. `_act` records how far the
 * show has come, and so what `Skip` still has to add.
 */
#include "match3/session/win/FinalController.h"

#include "data/config/DataHolder.h"
#include "framework/core/RunningStep.h"
#include "framework/core/TaskUtils.h"
#include "framework/events/EventsBus.h"
#include "match3/session/LevelEvents.h"
#include "platform/core/Clock.h"

namespace Tallow {

/// The board has begun by then whatever it was asked for.
static constexpr double BoardAnswerSeconds = 0.5;

Task<> FinalController::Run() {
    if (!co_await ClearSpecials()) co_return Skip();
    _act = Act::Moves;
    // Blasts of the first act are no part of the moves left, so the count starts anew before
    // `Skip` may subtract it.
    _boostersCount = 0;
    if (_movesLeft == 0)
        Award->AddSkipBlastBonus();
    else if (!co_await SpendMoves())
        co_return Skip();
    _act = Act::Over;
}

// With 8 moves left and 3 blasts seen in the act of the moves, 5 more are added; after 10 blasts
// none are. A skip during the first act adds all 8, because its blasts came from chips already on
// the board.
void FinalController::Skip() {
    // The act is closed before anything is added, so a second call adds nothing.
    const Act act = std::exchange(_act, Act::Over);
    if (act == Act::Over) return;
    if (act == Act::Specials) Award->AddSkipExploBonus();
    // More may have blasted than there were moves: what the player has seen is his.
    Award->AddBoosters(std::max(_movesLeft - (act == Act::Moves ? _boostersCount : 0), 0));
    Award->AddSkipBlastBonus();
    if (GoalsView) GoalsView->IsSkipped = true;
}

Task<bool> FinalController::ClearSpecials() {
    RunningStep step("ClearSpecials");
    if (!co_await ActivateCrossBoosters() || !co_await ActivateRainbows()) co_return false;
    if (!Rainbow->IsReady()) co_return true;
    // The thrown rainbow brings new work to the board, so rainbows are activated once more.
    co_return co_await ThrowRainbow() && co_await ActivateRainbows();
}

Task<bool> FinalController::SpendMoves() {
    if (!co_await ActivateFinalBlast()) co_return false;
    RunningStep step("BlastNewSpecials");
    co_return co_await ActivateCrossBoosters();
}

Task<bool> FinalController::ActivateCrossBoosters() {
    return ActivateBoosters(QuillEngine::Requests::ActivateCrossBoostersCommand{});
}

Task<bool> FinalController::ActivateRainbows() {
    return ActivateBoosters(QuillEngine::Requests::ActivateRainbowCommand{});
}

Task<bool> FinalController::ActivateBoosters(QuillEngine::RequestCommand command) {
    GameController->SendCommand(command);
    // Lives as long as this coroutine, so coins are counted only while this command is being
    // watched.
    Subscription trails = EventsBus::Listen<SlotToCoin>([this] { SlotToCoinCompleted(); });
    co_return co_await Watch(PlayedOut());
}

void FinalController::SlotToCoinCompleted() {
    ++_boostersCount;
    Award->AddBoosters(1);
    GoalsView->OnCoinCollected(Award->GetCoinFromFinal());
}

Task<bool> FinalController::ThrowRainbow() {
    Rainbow->Throw();
    return Watch(PlayedOut());
}

Task<bool> FinalController::ActivateFinalBlast() {
    RunningStep step("MovesToSpecials");
    const FinalBlastData data = *DataHolder::Instance().TryGetData<FinalBlastData>();
    // Rounds down: 9 moves at a ratio of 2 make 4 boosters. A ratio of 0 gives none instead of
    // dividing by zero.
    const int count = data.MoveToBoosterRatio == 0 ? 0 : _movesLeft / data.MoveToBoosterRatio;
    Field().InFinalBlastActive = true;
    GameController->SendCommand(
        QuillEngine::Requests::ActivateFinalBlastCommand{count, data.EvenType, data.OddType});
    co_return co_await Watch(PlayedOut(0.5));
}

Task<bool> FinalController::Watch(Task<> show) {
    // `FirstOf` tells the index of the task that ended first: 0 is the show, so a tap gives false.
    co_return co_await FirstOf(std::move(show), TaskUtils::FromEvent(Input->OnPointerDownOutside)) == 0;
}

Task<> FinalController::PlayedOut(double afterglow) {
    co_await Seconds(BoardAnswerSeconds);
    if (!Field().HasActiveWork()) co_return;
    // The release event ends the wait at once; a board that stays idle for half a second ends it
    // too, so a missing event can't hold up the show.
    co_await FirstOf(TaskUtils::FromEvent(Field().OnCommandsReleased), IdleFor(BoardAnswerSeconds));
    if (afterglow > 0) co_await Seconds(afterglow);
}

Task<> FinalController::IdleFor(double seconds) {
    // Work on the board restarts the count: if it was last seen at 2.0 and `seconds` is 0.5, the
    // wait ends with the first frame from 2.5 on.
    for (double busyAt = Clock::Time(); Clock::Time() - busyAt < seconds; co_await NextFrame())
        if (Field().HasActiveWork()) busyAt = Clock::Time();
}

GameWorkedGameFieldView& FinalController::Field() const {
    // A cast to a reference throws `std::bad_cast` if the field is of another type, so there is no
    // null to check for.
    return dynamic_cast<GameWorkedGameFieldView&>(GameController->GameField());
}

} // namespace Tallow
