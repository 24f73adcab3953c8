/*
 * Makes match and goal entities with the components they start with, ready for the rules that read
 * them.
 */
#include "engine/factories/EntitiesFactory.h"

namespace Tallow::QuillEngine {

MatchEntity& CreateMatch(Contexts& contexts, CombinationInfo combination, bool isAuto, std::string triggerId) {
    auto& match = contexts.match.CreateEntity();
    // An empty id adds no component, so a match that needn't wait has no `TriggerId`.
    if (!triggerId.empty()) match.AddTriggerId(std::move(triggerId));
    match.AddCombination(std::make_shared<const CombinationInfo>(std::move(combination)));
    match.SetAuto(isAuto);
    return match;
}

GoalEntity& CreateGoal(Contexts& contexts, GameMode kind, int id, int count) {
    auto& goal = contexts.goal.CreateEntity();
    goal.AddGoalTarget(id);
    goal.AddGoalCount(count);
    goal.AddGoalCollected(0);
    goal.AddGoalType(kind);
    return goal;
}

} // namespace Tallow::QuillEngine
