#pragma once
#include "data/config/settings/MoveOfferIconSetting.h"
#include "platform/core/Delegate.h"
#include "platform/scene/SceneObject.h"

/// Flights to the HUD along the designers' curves. Each ends with what it moves.
namespace Tallow::MoveIconHelper {

void Move(SceneObject& icon, glm::vec2 start, glm::vec2 target, const MoveOfferIconSetting& setting,
          Delegate<void()> onComplete = {});

} // namespace Tallow::MoveIconHelper
