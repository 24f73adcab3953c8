#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// The town's queue of level events, with the rows of the story itself. It comes before whoever adds rows.
void BuildStory(Container& container);
/// What the town does for the notification that has opened the game; for the whole run, after the analytics.
void BuildNotificationHandlers(Container& container);

} // namespace Tallow
