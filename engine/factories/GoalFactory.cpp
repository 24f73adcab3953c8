/*
 * Makes a goal entity from its kind, target and count, with the collected number starting at zero.
 */
#include "engine/factories/GoalFactory.h"

namespace Tallow::QuillEngine {

GoalEntity& CreateGoal(Contexts& contexts, GameMode kind, int id, int count) {
    auto& goal = contexts.goal.CreateEntity();
    goal.AddGoalTarget(id);
    goal.AddGoalCount(count);
    goal.AddGoalCollected(0);
    goal.AddGoalType(kind);
    return goal;
}

} // namespace Tallow::QuillEngine
