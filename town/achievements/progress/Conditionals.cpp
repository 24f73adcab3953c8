/*
 * Weighs one record of play against one condition of an achievement. JudgeConditional picks the
 * member that belongs to the condition's type, and Ask calls it only if the record is of the kind
 * that the member takes. A record of another kind gives a default verdict: it doesn't hold, has no
 * progress and clears nothing. Nothing is stored here; the amount to add and the wish to clear the
 * progress go back in the verdict, for the caller to act on.
 */
#include "town/achievements/progress/Conditionals.h"

#include "data/state/sections/BonusData.h"
#include "framework/core/ServerTime.h"

namespace Tallow {
namespace {

/// The conditions, each for the one kind of record that it accepts.
struct Conditionals {
    using Verdict = ConditionalVerdict;

    // All three are references, so this struct may not outlive the arguments of JudgeConditional,
    // which builds one for a single call.
    const ConditionalData& Config;
    const ConditionalAdditionalData& Standing;
    const ConditionalAchievementData& Record;

    // Kind is deduced from the parameter of the member, so the signature alone decides which
    // records a condition hears of.
    template <class Kind>
    Verdict Ask(Verdict (Conditionals::*conditional)(const Kind&) const) const {
        const Kind* record = std::get_if<Kind>(&Record);
        return record ? (this->*conditional)(*record) : Verdict{};
    }
    // A missing entry doesn't hold, while an entry of 0 does hold, with a progress of 0.
    static Verdict Counted(const int* count) { return count ? Verdict{true, *count} : Verdict{}; }

    // Progress is left empty, as this only narrows: paired with WinLevel, it keeps wins at other
    // buildings from counting.
    Verdict BuildingConditional(const LevelCompleteAchievementData& level) const {
        return {level.BuildingType == Config.BuildingType};
    }
    Verdict WinLevelConditional(const LevelCompleteAchievementData& level) const {
        return {level.LevelIsDone, 1};
    }
    Verdict DestroyItemConditional(const RemovedColorsAchievementData& removed) const {
        return Counted(removed.RemovedColors.TryGet(Config.SlotColor));
    }
    Verdict DestroySpecialItemConditional(const RemovedSlotsAchievementData& removed) const {
        return Counted(removed.RemovedSlots.TryGet(Config.SlotType));
    }
    Verdict UseBonusConditional(const UsedBonusesAchievementData& used) const {
        return Counted(used.UsedBonuses.TryGet(Config.BonusType));
    }
    // Holds tells whether the level had such a goal, and the progress whether it was won: a lost
    // level with the goal gives true and 0. Two matching goals still count as 1.
    Verdict GoalForTheLevelConditional(const LevelCompleteAchievementData& level) const {
        const auto isMeant = [&](const QuillEngine::GoalData& goal) {
            using enum QuillEngine::GameMode;
            if (goal.GameMode != Config.GameMode) return false;
            // What goal.Id is compared with depends on the mode, so the modes must be equal first.
            // Only CollectColor also asks for the building.
            switch (goal.GameMode) {
            case CollectColor:
                return level.BuildingType == Config.BuildingType && goal.Id == int(Config.SlotColor);
            case CollectCell: return goal.Id == int(Config.CellType);
            case CollectItem:
            case CollectSlot: return goal.Id == int(Config.SlotType);
            default: return false;
            }
        };
        return {std::ranges::any_of(level.GoalsData, isMeant), level.LevelIsDone ? 1 : 0};
    }
    Verdict RetentionConditional(const CheckSessionAchievementData& session) const {
        constexpr int Day = 24 * 60 * 60;
        // Each time is cut to whole days before the subtraction, so a change of date counts, not
        // 24 hours: from second 86399 to 86400 is 1 day. The same day holds with 0, the next with
        // 1; a gap of 2 or more fails and clears the progress. A negative gap fails without
        // clearing.
        const int days = ServerTime::ToUnixTimeSeconds() / Day - session.PrevStartSessionTime / Day;
        return {days == 0 || days == 1, days, days > 1};
    }
    Verdict SpendMoneyConditional(const SpendMoneyAchievementData& spending) const {
        return {spending.SpendedMoney > 0, spending.SpendedMoney};
    }
    Verdict FailLevelConditional(const FailLevelAchievementData& level) const {
        return {!level.LevelIsDone, 1};
    }
    Verdict WinWithLastMoveContitional(const LevelCompleteAchievementData& level) const {
        return {level.LevelIsDone && level.AttemptMoves == 0, 1};
    }
    // Counts a streak: any finished level that isn't won with LastLevelAttempt at 0 clears what
    // was gathered.
    Verdict WithoutSpendLivesConditional(const LevelCompleteAchievementData& level) const {
        const bool isFirstTry = level.LevelIsDone && level.LastLevelAttempt == 0;
        return {isFirstTry, 1, !isFirstTry};
    }
    Verdict OrderBonusConditional(const BuildBonusAchivementData& bonus) const {
        const bool isMeant = BonusDataHelper::ConvertBuildingTypeToBonusType(bonus.Type) == Config.BonusType;
        return {isMeant && bonus.Count > 0, bonus.Count};
    }
    /// It counts within a level: what doesn't pass the next stage is dropped.
    Verdict CollectCombinationConditional(const CreatedCombinationsAchievementData& created) const {
        const int* count = created.CreatedCombinations.TryGet(Config.Combination);
        if (!count) return {};
        // The size check must come before the index, as the last stage has no next one and then
        // nothing is dropped. With CurrentStage 0 and Stages {3, 5}, a count of 5 is cleared and 6
        // is kept.
        const auto next = size_t(Standing.CurrentStage) + 1;
        return {true, *count, next < Standing.Stages.size() && *count <= Standing.Stages[next]};
    }
};

} // namespace

std::optional<ConditionalVerdict> JudgeConditional(const ConditionalData& config,
                                                   const ConditionalAdditionalData& standing,
                                                   const ConditionalAchievementData& record) {
    const Conditionals all{config, standing, record};
    // A new type needs a member above and a case here; without the case it ends as unknown.
    switch (config.Type) {
        using enum ConditionType;
    case Building: return all.Ask(&Conditionals::BuildingConditional);
    case WinLevel: return all.Ask(&Conditionals::WinLevelConditional);
    case DestroyItem: return all.Ask(&Conditionals::DestroyItemConditional);
    case DestroySpecialItem: return all.Ask(&Conditionals::DestroySpecialItemConditional);
    case UseBonus: return all.Ask(&Conditionals::UseBonusConditional);
    case GoalForTheLevel: return all.Ask(&Conditionals::GoalForTheLevelConditional);
    case Retention: return all.Ask(&Conditionals::RetentionConditional);
    case SpendMoney: return all.Ask(&Conditionals::SpendMoneyConditional);
    case FailLevel: return all.Ask(&Conditionals::FailLevelConditional);
    case LastMove: return all.Ask(&Conditionals::WinWithLastMoveContitional);
    case WithoutSpendLives: return all.Ask(&Conditionals::WithoutSpendLivesConditional);
    case OrderBonus: return all.Ask(&Conditionals::OrderBonusConditional);
    case CollectCombination: return all.Ask(&Conditionals::CollectCombinationConditional);
    }
    // Differs from a default verdict, so that the caller can tell an unknown condition from one
    // that merely fails.
    return std::nullopt;
}

} // namespace Tallow
