/*
 * Turns what the player does into achievement progress. It listens for spent gold and looks for a
 * new day on the timer's ticks, while Offer judges a record against each achievement. OfferTo
 * collects the verdicts before it changes progress; Increment then saves the new sum and passes
 * newly reached stages on to the unwatched ones and the event logs.
 */
#include "town/achievements/progress/BuildAchievementsController.h"

#include "data/PlayerEvents.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Numbers.h"

namespace Tallow {

void AchievementsProgressIncrementer::Increment(int id, int count) {
    const int oldProgress = Progress->GetProgress(id), stepsWasDone = Progress->GetAchievementStage(id);
    const int progress = LimitedSum(oldProgress, count);
    const int stage = AchievementsUtils::StepsDone(progress, Definitions->Get(id).StageValues);
    Log().Info(Format("Increment id: {0}, count: {1}, stepsWasDone: {2}, oldProgress: {3}", id, count,
                      stepsWasDone, oldProgress));
    Progress->Add(id, progress - oldProgress, stage);
    if (stage <= stepsWasDone) return;

    // A jump from -1 to stage 1 adds 2 unwatched stages, and reports 1 and 2, as the reports count
    // from 1.
    Unwatched->Add(id, stage - stepsWasDone);
    Progress->Saved().SetAchievementTiming(id, ServerTime::ToUnixTimeSeconds());
    for (int reached = stepsWasDone + 1; reached <= stage; ++reached) {
        Attribution->LogUnlockAchievementEvent(id, reached + 1);
        Social->LogUnlockAchievementEvent(id, reached + 1);
    }
}

void BuildAchievementsController::BeginSession() {
    _spendings = EventsBus::Listen<GoldSpentEvent>(
        [this](const GoldSpentEvent& spent) { LogSpendMoneyAchievement(spent.Value); });
}

void BuildAchievementsController::CountDays() {
    CountDay();
    if (!_days) _days = Timers->OnSecondTick.Subscribe([this] { CountDay(); });
}

void BuildAchievementsController::CountDay() {
    constexpr int Day = 24 * 60 * 60;
    const int now = ServerTime::ToUnixTimeSeconds();
    int last = UserData->playerData.GetProperty(GamePropertyNames::LastVisit);
    if (last == 0) last = UserData->generalData.PrevSessionStartTime(); // an older version has counted so far
    // Compares whole days, not 24 hours passed: from second 172799 to 172801 it is 2 - 1 = 1.
    const int days = now / Day - last / Day;
    if (days == 0 || days == -1) return; // tomorrow was counted while the clock was ahead
    // Without an earlier visit only the date is kept.
    if (last != 0) LogRetentionAchivement({last});
    // Makes the next tick find 0 days, so that a day counts once.
    UserData->playerData.SetProperty(GamePropertyNames::LastVisit, now);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void BuildAchievementsController::Offer(const ConditionalAchievementData& record) {
    // Who only counts must not fail what it counts: the gold is gone by now.
    for (const AchievementData& achievement : Definitions->Achievements())
        Guarded("Counting for an achievement", [&] { OfferTo(achievement, record); });
}

void BuildAchievementsController::OfferTo(const AchievementData& achievement,
                                          const ConditionalAchievementData& record) {
    // Taken once, so that the conditions are all judged by the same stage.
    const ConditionalAdditionalData standing{Progress->Saved().GetCurrentAchievementStage(achievement.Id),
                                             achievement.StageValues};
    std::vector<ConditionalVerdict> verdicts;
    for (const ConditionalData& conditional : achievement.Conditionals) {
        const auto verdict = JudgeConditional(conditional, standing, record);
        if (!verdict) {
            Log().Info(Format("Achievement {0} is left out: unknown condition {1}", achievement.Id,
                              int(conditional.Type)));
            // Nothing has been changed yet, so one unknown condition leaves the whole achievement
            // as it was.
            return;
        }
        verdicts.push_back(*verdict);
    }
    // Progress counts only if all conditions hold; two that give 3 and 2 are then added one after
    // the other.
    if (std::ranges::all_of(verdicts, &ConditionalVerdict::Holds))
        for (const ConditionalVerdict& verdict : verdicts)
            if (verdict.Progress) Incrementer->Increment(achievement.Id, *verdict.Progress);
    // One verdict is enough for a reset, even if others fail. It comes last, so that an increment
    // from the same record can't follow it.
    if (std::ranges::any_of(verdicts, &ConditionalVerdict::IsResetProgress))
        Progress->ResetAchievementProgress(achievement.Id);
}

} // namespace Tallow
