#pragma once
#include "engine/Services.h"

namespace Tallow::QuillEngine {

/// Tells of each goal that a settled board can't reach any more: it misses more than the board holds and its
/// entries, generators and obstacles can still bring. Empty when all can be reached.
std::string FindLostGoal(const Services& board);

} // namespace Tallow::QuillEngine
