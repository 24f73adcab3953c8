#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// The level events with which the town announces timed events and opens the kitchen; after the story.
void BuildTownTimedEvents(Container& container);

} // namespace Tallow
