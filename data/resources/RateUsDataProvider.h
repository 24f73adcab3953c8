#pragma once
#include "data/config/packs/RateUsConfig.h"
#include "data/economy/GameContentHelper.h"
#include "data/resources/PlayerProfile.h"

namespace Tallow {

/// When the player is asked what he thinks of the game, and what his answer earns him.
class RateUsDataProvider : public IDependent {
public:
    int GetRewardValue() const { return Config()->RateUsReward; }
    /// Whether he has passed the level of the next question.
    bool CanShowRateWindow() const;
    /// His letter has arrived: he gets his gold, and isn't asked again.
    void Reward();
    /// His letter didn't get through: the question with that `RateStep` comes another day.
    void Postpone(int step);

private:
    static std::shared_ptr<const RateUsConfig> Config();

    Dependency<UserDataContainer> UserData{this};
    Dependency<PlayerProfile> Profile{this};
    Dependency<GameContentHelper> ContentHelper{this};
};

} // namespace Tallow
