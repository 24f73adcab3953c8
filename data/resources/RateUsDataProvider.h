#pragma once
#include "data/config/packs/RateUsConfig.h"
#include "data/state/UserDataContainer.h"

namespace Tallow {

/// When the player is asked what he thinks of the game, and what his answer earns him.
class RateUsDataProvider : public IDependent {
public:
    int GetRewardValue() const { return Config()->RateUsReward; }
    /// Whether he has passed the level of the next question.
    bool CanShowRateWindow() const;

private:
    static std::shared_ptr<const RateUsConfig> Config();

    Dependency<UserDataContainer> UserData{this};
};

} // namespace Tallow
