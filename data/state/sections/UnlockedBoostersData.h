/*
 * Keeps the announced booster types and whether their tutorial is done. Each newly unlocked
 * booster opens the tutorial again until OnBoosterTutorialDone, while Set replaces the list and
 * leaves that flag alone.
 */
#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// The booster packages that were announced to the player.
class UnlockedBoostersData : public UserData<UnlockedBoostersData> {
public:
    const std::vector<int>& UnlockedBoosters() const { return unlockedBoosters; }
    bool BoosterTutorialDone() const { return boosterTutorialDone; }
    void Set(const std::vector<int>& boosters) { Store(unlockedBoosters, boosters); }
    void OnBoosterUnlocked(int type) {
        // A type that is unlocked twice is listed twice.
        unlockedBoosters.push_back(type);
        Store(boosterTutorialDone, false);
    }
    void OnBoosterTutorialDone() { Store(boosterTutorialDone, true); }

private:
    std::vector<int> unlockedBoosters;
    bool boosterTutorialDone = false;
    BOOST_DESCRIBE_CLASS(UnlockedBoostersData, (), (), (), (unlockedBoosters, boosterTutorialDone))
};

} // namespace Tallow
