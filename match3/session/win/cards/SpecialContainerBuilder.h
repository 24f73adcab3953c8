#pragma once
#include "match3/session/start/LevelReward.h"
#include "match3/session/win/cards/SpecialContainers.h"

namespace Tallow {

/// Chooses the card for a won level.
class SpecialContainerBuilder : public IDependent {
public:
    /// None for a level whose reward is unknown.
    BaseSpecialContainer* BuildSpecialContainer(SceneObject& parent, int level, int extraAwards) const;

private:
    Dependency<LevelRewardGetter> Rewards{this};
};

} // namespace Tallow
