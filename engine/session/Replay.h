#pragma once
#include "engine/session/Player.h"

#include <memory>

namespace Tallow::QuillEngine {

/// The player who plays a logged level again, by itself. Each kind of decision is answered as recorded, from
/// the first again when the record runs out; a kind that was never recorded is left to the engine.
std::shared_ptr<Player> CreateReplay(const GameSessionLogger& log);

} // namespace Tallow::QuillEngine
