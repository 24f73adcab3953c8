#pragma once
#include "data/economy/AwardsApplyer.h"
#include "data/economy/CashVaultProvider.h"
#include "data/economy/GameContentService.h"
#include "data/progress/Match3Progression.h"

namespace Tallow {

/// What a won level brings the player. It is promised with the last move, and each part is paid once: by the
/// show that follows or, if the game ends before that does, by the next start.
class LevelWinnings : public IDependent {
public:
    void Promise(const WonLevel& level);
    /// The level's coins have become so many, and so many with what the town adds.
    void PromiseCoins(int coins, int gold);

    void PayExtraCoins();
    void PayPresent();
    /// All that is still to be paid.
    void Pay();
    /// The same, and the player moves on to the next level. Does nothing unless something is open.
    void Settle();

private:
    WonLevelData& Saved() const { return UserData->wonLevelData; }
    /// It is no longer owed: the caller grants it.
    int Take(int WonLevel::* part);
    void PayCoins();
    void MoveOn();
    void GrantGold(int count) { Applyer->ApplyAward({.Type = ContentType::Gold, .Count = count}); }

    Dependency<UserDataContainer> UserData{this};
    Dependency<AwardsApplyer> Applyer{this};
    Dependency<IGameContentService> Content{this};
    Dependency<CashVaultProvider> Vault{this};
    Dependency<Match3Progression> TownLevels{this};
    Dependency<Match3EventProgression> KitchenLevels{this};
};

} // namespace Tallow
