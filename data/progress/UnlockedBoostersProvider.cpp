/*
 * Compares the player's last level with the table of unlock levels, and joins the result with his
 * saved records to tell what is still to be announced or taught. Nothing is cached here, so the
 * level is asked for anew with each question.
 */
#include "data/progress/UnlockedBoostersProvider.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/UnlockedBoostersLevels.h"
#include "data/progress/Match3Progression.h"
#include "data/state/UserDataContainer.h"

namespace Tallow {

static bool IsBoosterLockedAt(PackageType type, int level) {
    return DataHolder::Instance().TryGetData<UnlockedBoostersLevels>()->IsLocked(type, level);
}

UnlockedBoostersProvider::UnlockedBoostersProvider() : Progression(this), UserData(this) {}

bool UnlockedBoostersProvider::IsLocked(PackageType type) const {
    return IsBoosterLockedAt(type, Progression->GetLastLevel());
}

bool UnlockedBoostersProvider::UnlockingOnThisLevel(PackageType type) const {
    // Locked one level back and open now: a booster locked at 7 and open at 8 gives true at level
    // 8 and false at 9.
    return IsBoosterLockedAt(type, Progression->GetLastLevel() - 1) && !IsLocked(type);
}

bool UnlockedBoostersProvider::UnlockingOnThisLevelForTheFirstTime(PackageType type) const {
    return UnlockingOnThisLevel(type) &&
           std::ranges::count(UserData->unlockedBoostersData.UnlockedBoosters(), int(type)) == 0;
}

bool UnlockedBoostersProvider::UnlockingOnThisLevelAndNeedTutorial(PackageType type) const {
    // The tutorial flag is not kept by type: one flag serves all boosters.
    return UnlockingOnThisLevel(type) && !UserData->unlockedBoostersData.BoosterTutorialDone();
}

void UnlockedBoostersProvider::OnBoosterUnlocked(PackageType type) {
    UserData->unlockedBoostersData.OnBoosterUnlocked(int(type));
}

void UnlockedBoostersProvider::OnTutorialDone() { UserData->unlockedBoostersData.OnBoosterTutorialDone(); }

} // namespace Tallow
