#pragma once
#include "framework/events/EventsBus.h"
#include "ui/Match3CharacterEvents.h"
#include "ui/hud/HudEvents.h"

namespace Tallow {

/// Clears the kitchen for an award screen, or fills it again.
inline void ShowHazelAndHud(bool areShown) {
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = areShown, .WithAnimation = AnimationType::Idle});
    EventsBus::Publish(ShowHudEvent{.Value = areShown});
}

} // namespace Tallow
