#pragma once
#include "data/resources/NewDayTracker.h"

namespace Tallow {

/// The home grows with the days: which level it has, and whether it is upgraded with the player's new level.
class HomeLevelsProfile : public NSSingleton<HomeLevelsProfile>, public IDependent {
public:
    Dependency<Tallow::NewDayTracker> NewDayTracker{this};

    void OnInjected() override;
    void OnMapLoaded();

    int HomeLevel() const { return _homeLevel; }
    bool CanUpgradeHome() const { return _canUpgradeHome; }

    int GetHomeLevel(bool& upgradeOnThisLevel) const;
    /// From 0 to 1; 1 at the highest level.
    float HomeLevelUpProgress() const;
    /// The days that the home stays at its level; 0 at the highest that the town's days lead to.
    int GetDaysForLevelUp() const;

private:
    int FirstDay() const { return _homeLevel > 0 ? _days[size_t(_homeLevel) - 1] : 0; }

    std::vector<int> _days;
    int _homeLevel = 0;
    bool _canUpgradeHome = false;
};

} // namespace Tallow
