#pragma once
#include "engine/entities/Contexts.h"

namespace Tallow::QuillEngine {

/// A goal of which nothing is collected yet. `id` is what to collect; its meaning depends on the kind.
GoalEntity& CreateGoal(Contexts& contexts, GameMode kind, int id, int count);

} // namespace Tallow::QuillEngine
