#include "engine/rules/Features.h"

namespace Tallow::QuillEngine {

void InstallDefaultPolicies(Services&) {}

FeatureSystems InputSystems(Services&) { return {}; }
FeatureSystems InitializeBoardSystems(Services&) { return {}; }
FeatureSystems MatchingBoardSystems(Services&) { return {}; }
FeatureSystems RecycleBoardSystems(Services&) { return {}; }
FeatureSystems ViewSystems(Services&) { return {}; }
FeatureSystems CellSystems(Services&) { return {}; }
FeatureSystems GoalsSystems(Services&) { return {}; }
FeatureSystems FinishSystems(Services&) { return {}; }

} // namespace Tallow::QuillEngine
