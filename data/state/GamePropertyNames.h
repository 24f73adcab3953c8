#pragma once

/// The keys of the player's integer properties; an absent one reads as 0.
namespace Tallow::GamePropertyNames {

inline constexpr const char* Level = "level"; // the next one to play
inline constexpr const char* Gold = "gold";
inline constexpr const char* LivesCount = "lives_count";
inline constexpr const char* MaxLivesCount = "max_lives_count";
inline constexpr const char* FullRecoveryTime = "full_recovery_time"; // when all lives will be back
inline constexpr const char* LastLevelAttempt = "last_level_attempt";
inline constexpr const char* LastCheatTime = "last_cheat_time"; // when the generators last helped
inline constexpr const char* LastPrevLevelAttempt = "last_prev_level_attempt";
inline constexpr const char* LastPlayerOpenedLevel = "last_player_opened_level";
inline constexpr const char* LastPlayerOpenedEventLevel = "last_player_opened_event_level";
inline constexpr const char* OwedDay = "owed_day";           // it has dawned, and its gift isn't taken yet
inline constexpr const char* LastVisit = "last_visit";       // the last of the days in a row
inline constexpr const char* TimeForPrev = "time_from_prev"; // when the last level was won
inline constexpr const char* InfinityLivesEnd = "infinity_lives_end";
inline constexpr const char* CookingEventLevel = "cooking_event_level";
inline constexpr const char* LastCookingEventLevelAttempt = "last_cooking_event_level_attempt";
inline constexpr const char* LastPrevCookingEventLevelAttempt = "last_prev_cooking_event_level_attempt";
inline constexpr const char* TimeForPrevCookingEventLevel = "time_from_prev_cooking_event_level";

} // namespace Tallow::GamePropertyNames
