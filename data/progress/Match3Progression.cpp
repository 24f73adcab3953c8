/*
 * Moves the player along two lines of levels with shared steps, which read and write through the
 * property keys that each line hands over. A win is told by OnLevelWon and then by
 * OnLevelCompleted, and that order matters: the second sets the attempts to 0, while the main
 * line's OnLevelWon still passes them to the winners' event.
 */
#include "data/progress/Match3Progression.h"

#include "framework/core/ServerTime.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

// A line that was cleared holds 0, which counts as level 1; completing it then stores 2.
int Match3ProgressionStrategy::GetLastLevel() const { return std::max(Player().GetProperty(_keys.Level), 1); }
int Match3ProgressionStrategy::GetLastLevelAttempts() const { return Player().GetProperty(_keys.Attempts); }

void Match3ProgressionStrategy::UpdateLevelAttempts(int value) {
    Player().SetProperty(_keys.Attempts, value == 0 ? 0 : LimitedSum(GetLastLevelAttempts(), value));
    Save();
}

void Match3ProgressionStrategy::Reset(int level) {
    Player().SetProperty(_keys.Level, level);
    // This changes the properties without saving, so a caller that needs them stored saves
    // afterwards, as JumpTo does.
    for (const char* key : {_keys.PrevAttempts, _keys.PrevTime, _keys.Attempts}) Player().SetProperty(key, 0);
}

void Match3ProgressionStrategy::JumpTo(int level) {
    Log().Info(Format("SetLevel level: {0}", level));
    _isNewLevel = true;
    Reset(level);
    Save();
}

void Match3ProgressionStrategy::OnLevelWon() {
    BoosterEvent->KeepTempCount();
    Save();
}

void Match3ProgressionStrategy::OnLevelCompleted() {
    _isNewLevel = true;
    ++LevelsPlayedCount;
    UserDataContainer->analyticsData.SetAttemptExitCount(0);
    Player().SetProperty(_keys.PrevTime, ServerTime::ToUnixTimeSeconds());
    Player().SetProperty(_keys.Level, LimitedSum(GetLastLevel(), 1));
    // Copied before the next line sets the attempts to 0, or the count for the finished level
    // would be lost.
    Player().SetProperty(_keys.PrevAttempts, GetLastLevelAttempts());
    Player().SetProperty(_keys.Attempts, 0);
    Save();
}

void Match3ProgressionStrategy::OnLevelFailed() {
    _isNewLevel = false;
    ++LevelsPlayedCount;
    BoosterEvent->ClearTempCount();
    Save();
}

Match3Progression::Match3Progression()
    : Match3ProgressionStrategy({GamePropertyNames::Level, GamePropertyNames::LastLevelAttempt,
                                 GamePropertyNames::LastPrevLevelAttempt, GamePropertyNames::TimeForPrev}) {}

void Match3Progression::SetLevel(int level) {
    if (level < Player().GetLevel()) Log().Error("level < GetProperty(GamePropertyNames.Level)");
    // Returns before Reset, which would wipe the attempts made at this level.
    if (level == Player().GetLevel()) return;
    Player().SetProperty(GamePropertyNames::LastCheatTime, 0);
    JumpTo(level);
}

void Match3Progression::OnLevelWon() {
    // The winners' event is updated first, as the shared step ends with the save.
    WinnersEvent->SetStartLevelFinished(1);
    WinnersEvent->UpdateTempCount(GetLastLevelAttempts());
    WinnersEvent->KeepTempCount();
    Match3ProgressionStrategy::OnLevelWon();
}

void Match3Progression::OnLevelCompleted() {
    Player().SetProperty(GamePropertyNames::LastCheatTime, 0);
    Match3ProgressionStrategy::OnLevelCompleted();
}

Match3EventProgression::Match3EventProgression()
    : Match3ProgressionStrategy({GamePropertyNames::CookingEventLevel,
                                 GamePropertyNames::LastCookingEventLevelAttempt,
                                 GamePropertyNames::LastPrevCookingEventLevelAttempt,
                                 GamePropertyNames::TimeForPrevCookingEventLevel}) {}

void Match3EventProgression::SetLevel(int level) {
    if (level < Player().GetProperty(GamePropertyNames::CookingEventLevel))
        Log().Error("level < GetProperty(GamePropertyNames.CookingEventLevel)");
    // Unlike in the main line, setting the same level again starts it afresh with 0 attempts.
    JumpTo(level);
}

} // namespace Tallow
