/*
 * Looks up what the level brings and packs it into the list of numbers that the card reads by
 * position, then has the factory make the card.
 */
#include "match3/session/win/cards/SpecialContainerBuilder.h"

namespace Tallow {

BaseSpecialContainer* SpecialContainerBuilder::BuildSpecialContainer(SceneObject& parent, int level,
                                                                     int extraAwards) const {
    const LevelReward reward = Rewards->Get(level);
    const auto card = [&](const std::vector<int>& values) {
        return &SpecialContainerFactory::CreateContainer(reward.Type, parent, values);
    };
    switch (reward.Type) {
    // Null means no card; SpecialRewardContainer tests for it before it plays or hides one.
    case SpecialContainerType::None: return nullptr;
    case SpecialContainerType::ExtraCoins: return card({extraAwards});
    case SpecialContainerType::Decoration: return card({int(reward.Building), reward.DecorationIndex});
    default: return card({reward.Step, reward.Steps, int(reward.Building), reward.Stage});
    }
}

} // namespace Tallow
