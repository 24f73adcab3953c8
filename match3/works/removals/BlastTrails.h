#pragma once
#include "engine/model/Enumerations.h"

#include <glm/vec3.hpp>

/// What a blast sends from its place in the world to the panels.
namespace Tallow::BlastTrails {

/// Fills the rainbow meter: `CrossRemovedStarted` now, `CrossRemovedCompleted` when it is there.
void SendToRainbow(const glm::vec3& position, QuillEngine::RemoveSources source);
/// At the close of a won level: `SlotToCoin` when it is there.
void SendToCoins(const glm::vec3& position, QuillEngine::RemoveSources source);

} // namespace Tallow::BlastTrails
