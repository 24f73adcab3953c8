#pragma once
#include "data/economy/PackageContent.h"
#include "framework/container/Dependency.h"

namespace Tallow {

class Match3ProgressionWrapper;
class UserDataContainer;

/// Tells which booster packages the player has reached, and which of them he has yet to be told of.
class UnlockedBoostersProvider : public IDependent {
public:
    UnlockedBoostersProvider();

    bool IsLocked(PackageType type) const;
    bool UnlockingOnThisLevelForTheFirstTime(PackageType type) const;
    bool UnlockingOnThisLevelAndNeedTutorial(PackageType type) const;
    /// It has been announced; the tutorial is due again.
    void OnBoosterUnlocked(PackageType type);
    void OnTutorialDone();

private:
    bool UnlockingOnThisLevel(PackageType type) const;

    Dependency<Match3ProgressionWrapper> Progression;
    Dependency<UserDataContainer> UserData;
};

} // namespace Tallow
