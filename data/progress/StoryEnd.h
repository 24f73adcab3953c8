#pragma once
#include "data/config/ServerConfigProvider.h"
#include "data/progress/LevelProvider.h"
#include "data/state/UserDataContainer.h"

namespace Tallow {

/// Knows whether the town has another level for the player. Who has won the last one is offered nothing that
/// only further levels would give.
class StoryEnd : public IDependent {
public:
    bool IsReached() const;

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<ServerConfigProvider> ServerConfigs{this};
    Dependency<ILevelProvider> Levels{this};
};

} // namespace Tallow
