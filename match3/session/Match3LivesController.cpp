/*
 * Charges for a level at its first move and settles up at its end. FirstMoveController listens for
 * moves, wins and other endings and decides when to call Charge and OnLevelFinished. The two
 * classes built on it supply what is charged, a life or an attempt, and what a win gives back.
 */
#include "match3/session/Match3LivesController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"

namespace Tallow {

void FirstMoveController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void FirstMoveController::OnStart() {
    _moves = Data()->OnMove.Subscribe(Bind(this, &FirstMoveController::OnMove));
    _ends = EventsBus::Listen<LevelFinishedEvent>([this](const LevelFinishedEvent& e) {
        if (e.FinishType != LevelFinishedEvent::Win) OnLevelFinished(e); // a lost one may go on
    });
    _win = EventsBus::Listen<LevelWonEvent>([this] {
        // Stops listening before the win is settled, so moves reported while the board still plays
        // out its end charge nothing.
        OnStop();
        OnLevelFinished({LevelFinishedEvent::Win});
    });
}

void FirstMoveController::OnStop() {
    _moves.End();
    _ends.End();
    _win.End();
}

void FirstMoveController::OnMove(int) {
    // The first report is the total and charges nothing: with 25 moves, 25 is skipped and 24
    // charges. When Charge returns false, the next move tries again.
    if (std::exchange(_isTotalReported, true) && !_isCharged) _isCharged = Charge();
}

bool Match3LivesController::Charge() {
    if (InfinityLivesHolder->IsActive()) return false;
    PlayerProfile->SpendLive();
    return Stats->LifeSpent = true;
}

void Match3LivesController::OnLevelFinished(const LevelFinishedEvent& e) {
    const bool isWon = e.FinishType == LevelFinishedEvent::Win;
    const bool isDue = isWon && IsCharged(); // also when the lives have become unlimited since
    // Unlimited lives skip the bookkeeping, except for a win that has a paid life to return.
    if (InfinityLivesHolder->IsActive() && !isDue) return;
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    if (isWon) {
        analytics.SetLivesAllGet(analytics.LivesAllGet() + 1);
        PlayerProfile->AddLives(1, LifeTargetTypes::Game);
    } else {
        // The life itself went at the first move; here the loss is only recorded.
        analytics.SetTotalLivesSpend(analytics.TotalLivesSpend() + 1);
        Analytics->SpendLife(Progression->GetLastLevelAttempts(), PlayerProfile->Lives());
    }
}

bool Match3LevelAttemptsController::Charge() {
    Progression->UpdateLevelAttempts(1);
    return true;
}

void Match3LevelAttemptsController::OnLevelFinished(const LevelFinishedEvent& e) {
    // Takes back the attempt added at the first move: 3 became 4 and is 3 again. A win without a
    // charged move changes nothing.
    if (e.FinishType == LevelFinishedEvent::Win && IsCharged()) Progression->UpdateLevelAttempts(-1);
}

} // namespace Tallow
