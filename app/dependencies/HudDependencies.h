#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// What the interface of every scene uses, for the whole run.
void BuildHudServices(Container& container);
/// The overlay with which tutorials point, in town, level and kitchen.
void BuildTutorialOverlay(Container& container);
/// The counters of town and kitchen.
void BuildHud(Container& container);
/// Those with the play button, the arrows and the dialogues.
void BuildTownHud(Container& container);

} // namespace Tallow
