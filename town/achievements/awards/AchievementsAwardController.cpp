/*
 * Turns a claim for a range of stages into awards and presents them one after another, each with
 * its own pair of events. `Claim` builds the whole list first, then stops at the first award that
 * is not taken. A separate lookup finds the achievement that most recently earned an award still
 * waiting.
 */
#include "town/achievements/awards/AchievementsAwardController.h"

#include "framework/events/EventsBus.h"
#include "town/achievements/awards/AchievementAwards.h"

namespace Tallow {

auto AchievementsAwardController::BuildAwards(const AchievementData& achievement, int firstStage,
                                              int lastStage) const -> AwardList {
    constexpr int BeginnersAwards = 3, BeginnersGold = 100;
    // Read once for the whole claim, so its awards are all judged by the count before the first is
    // given.
    const bool isBeginner = Progress->Saved().RewardCounter() < BeginnersAwards;
    const auto decoration = Decorations->GetData();
    AwardList awards;
    for (int stage = firstStage; stage <= lastStage; ++stage) {
        // A decoration replaces the ordinary reward of the first stage alone. Claiming stages 1 to
        // 3 with one available gives the decoration for 1 and packages for 2 and 3.
        if (decoration && stage == firstStage) {
            awards.push_back(AchievementAwardFactory::Build<DecorationAchievementAward>(achievement.Id, stage,
                                                                                        *decoration));
            continue;
        }
        // Beginners get the fixed gold and the definition is not read. For others `at` throws if
        // the stage has no reward entry, and `Claim` reports it before anything is shown.
        const auto content = isBeginner ? std::vector{PackageContent{ContentType::Gold, BeginnersGold}}
                                        : achievement.Reward.at(size_t(stage));
        awards.push_back(
            AchievementAwardFactory::Build<BoostersAchievementAward>(achievement.Id, stage, content));
    }
    return awards;
}

// The achievement is taken by value because the coroutine is suspended while awards are on screen,
// and the caller's object might be gone by then.
Task<bool> AchievementsAwardController::Claim(AchievementData achievement, int firstStage, int lastStage) {
    // Each `AwardGivingEvent` gets one answer, so that the HUD's count comes out even. The claimer has
    // published the first.
    bool isAnswerOwed = true;
    try {
        for (const auto& award : BuildAwards(achievement, firstStage, lastStage)) {
            // The first round finds the flag true and publishes nothing. Later rounds find it
            // false, announce the next award and owe an answer again.
            if (!std::exchange(isAnswerOwed, true)) EventsBus::Publish(AwardGivingEvent{});
            if (!co_await award->PresentAwaitable()) break;
            // `GiveAwaitable` has published `AwardGivenEvent`, which was the answer.
            isAnswerOwed = false;
        }
    } catch (...) {
        ReportError(std::current_exception(), "Claiming an achievement's award");
    }
    // Covers a refused award, an exception and an empty list. With two awards and the second
    // refused, the events run giving, given, giving, empty, and the result is false.
    if (isAnswerOwed) EventsBus::Publish(AwardEmptyEvent{});
    co_return !isAnswerOwed;
}

int AchievementsAwardController::GetLastAchievementIdAvailableAward() const {
    int last = -1, lastTime = std::numeric_limits<int>::min();
    // Of achievements with equal times the first one met wins. With times 100, 250 and 300 and
    // nothing pending for the last, the one at 250 is returned; with nothing pending at all, -1.
    for (const auto& [id, time] : Progress->Saved().AchievementTimings())
        if (time > lastTime && Progress->GetPendingAwardsCount(id) > 0) {
            last = id;
            lastTime = time;
        }
    return last;
}

} // namespace Tallow
