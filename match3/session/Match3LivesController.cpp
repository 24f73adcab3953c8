#include "match3/session/Match3LivesController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"

namespace Tallow {

void FirstMoveController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void FirstMoveController::OnStart() {
    _moves = Data()->OnMove.Subscribe(Bind(this, &FirstMoveController::OnMove));
    _ends = EventsBus::Listen<LevelFinishedEvent>([this](const LevelFinishedEvent& e) {
        if (e.FinishType == LevelFinishedEvent::Win) OnStop(); // a level is won once; a lost one may go on
        OnLevelFinished(e);
    });
}

void FirstMoveController::OnStop() {
    _moves.End();
    _ends.End();
}

void FirstMoveController::OnMove(int) {
    if (++_reports == 2) OnFirstMove();
}

void Match3LivesController::OnFirstMove() {
    if (!InfinityLivesHolder->IsActive()) PlayerProfile->SpendLive();
}

void Match3LivesController::OnLevelFinished(const LevelFinishedEvent& e) {
    if (InfinityLivesHolder->IsActive()) return;
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    if (e.FinishType == LevelFinishedEvent::Win) {
        analytics.SetLivesAllGet(analytics.LivesAllGet() + 1);
        PlayerProfile->AddLives(1, LifeTargetTypes::Game);
    } else {
        analytics.SetTotalLivesSpend(analytics.TotalLivesSpend() + 1);
        Analytics->SpendLife(Progression->GetLastLevelAttempts(), PlayerProfile->Lives());
    }
}

void Match3LevelAttemptsController::OnLevelFinished(const LevelFinishedEvent& e) {
    if (e.FinishType == LevelFinishedEvent::Win && IsMoveMade()) Progression->UpdateLevelAttempts(-1);
}

} // namespace Tallow
