#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"

/// What is gathered while a level is played, and sent at its end. Each is initialised at the level's start.
namespace Tallow {

/// The special chips that went off.
class BoosterUseDataLogger : public IDependent {
public:
    void Initialize() { _boosters.clear(); }
    /// Whether a chip is one of those.
    static bool Filter(SlotType type);
    void CollectLog(SlotType type, int move);
    const std::vector<BoosterUseData>& GetCollectedBoosters() const { return _boosters; }
    void SendAllLogs(const std::string& gameResult);

private:
    Dependency<AmplitudeEventsProvider> Analytics{this};
    std::vector<BoosterUseData> _boosters;
};

/// The bonuses that were used.
class BonusUsedLogger : public IDependent {
public:
    void Initialize() { _bonuses.clear(); }
    void LogData(BonusType type, int step) { _bonuses.push_back({type, step}); }
    void SendAllData(const std::string& levelResult);

private:
    Dependency<AmplitudeEventsProvider> Analytics{this};
    std::vector<BonusUseData> _bonuses;
};

/// How long the moves took, and how many of them served a goal.
class LevelMatchesLogger : public IDependent {
public:
    /// Something was collected for a goal since the last move.
    bool EffectiveMatch = false;

    void Initialize();
    /// With each report of the moves left; the first is the level's total, and no move.
    void Move();
    /// Counts a move without its time.
    void CheckMatch() { ++(std::exchange(EffectiveMatch, false) ? _targetMatches : _otherMatches); }
    void LogEvents(const std::string& result);

private:
    Dependency<AmplitudeEventsProvider> Analytics{this};
    std::vector<int> _timings; // seconds
    int _previousTime = 0, _targetMatches = 0, _otherMatches = 0;
    bool _isFirstMove = true;
};

} // namespace Tallow
