/*
 * Gathers what happens during a level and hands it to the event provider when the level ends. The
 * records pile up in vectors and counters, and one call at the end sends them together with the
 * level's result. Sending clears nothing, so `Initialize` has to come before the next level.
 */
#include "analytics/LevelRecorders.h"

#include "framework/core/DateTimeExtensions.h"

#include <numeric>

namespace Tallow {

bool BoosterUseDataLogger::Filter(SlotType type) {
    using enum SlotType;
    return type == Bomb || type == Rainbow || type == Barrel || type == Petard || type == Dynamite;
}

void BoosterUseDataLogger::CollectLog(SlotType type, int move) {
    if (Filter(type)) _boosters.push_back({type, move});
}

void BoosterUseDataLogger::SendAllLogs(const std::string& gameResult) {
    for (BoosterUseData use : _boosters) {
        Analytics->LogBoosterUseEvent(use, gameResult);
        Analytics->LogLevelBoosterEvent(use, gameResult);
    }
}

void BonusUsedLogger::SendAllData(const std::string& levelResult) {
    for (BonusUseData use : _bonuses) Analytics->LogLevelBonusEvent(use, levelResult);
}

void LevelMatchesLogger::Initialize() {
    _timings.clear();
    _previousTime = DateTimeExtensions::ToIntDate(Clock::UtcNow());
    _targetMatches = _otherMatches = 0;
    EffectiveMatch = false;
    _isFirstMove = true;
}

// The first call only turns the flag off, and `_previousTime` stays as `Initialize` set it. With
// `Initialize` at second 100, the first call at 101 and the next at 105, the recorded time is 5.
void LevelMatchesLogger::Move() {
    if (std::exchange(_isFirstMove, false)) return;
    int now = DateTimeExtensions::ToIntDate(Clock::UtcNow());
    _timings.push_back(now - std::exchange(_previousTime, now));
    CheckMatch();
}

void LevelMatchesLogger::LogEvents(const std::string& result) {
    float seconds = std::accumulate(_timings.begin(), _timings.end(), 0.f);
    // A level without timed moves has no average, and sends NAN instead.
    Analytics->LogLevelMovesEvent(_timings.empty() ? NAN : seconds / float(_timings.size()), result);
    Analytics->LogLevelMatchesEvent(_targetMatches, _otherMatches, result);
}

} // namespace Tallow
