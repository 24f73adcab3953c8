#pragma once
#include "engine/entities/Contexts.h"

namespace Tallow::QuillEngine {

/// A match to be resolved. A trigger id makes its commands wait for the chip that completes it to arrive; `isAuto`
/// tells that it wasn't made by the player's own move.
MatchEntity& CreateMatch(Contexts& contexts, CombinationInfo combination, bool isAuto, std::string triggerId = {});

/// A goal of which nothing is collected yet. `id` is what to collect; its meaning depends on the kind.
GoalEntity& CreateGoal(Contexts& contexts, GameMode kind, int id, int count);

} // namespace Tallow::QuillEngine
