#pragma once
#include "engine/Services.h"
#include "engine/entities/Systems.h"

/// The groups of rules that make up a turn, as the engine runs them: input first, the end of the level last.
/// The requests of the game come between the view and the cells; they are built by `CommandSystems`.
namespace Tallow::QuillEngine {

/// Fills in the policies that nobody has given.
void InstallDefaultPolicies(Services& services);

FeatureSystems InputSystems(Services& services);
FeatureSystems InitializeBoardSystems(Services& services);
FeatureSystems MatchingBoardSystems(Services& services);
FeatureSystems RecycleBoardSystems(Services& services);
FeatureSystems ViewSystems(Services& services);
FeatureSystems CellSystems(Services& services);
FeatureSystems GoalsSystems(Services& services);
FeatureSystems FinishSystems(Services& services);

} // namespace Tallow::QuillEngine
