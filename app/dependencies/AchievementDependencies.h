#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// What counts for the achievements, for the whole run.
void BuildAchievementProgress(Container& container);
/// What shows them in the town and hands out their awards. After the story.
void BuildTownAchievements(Container& container);

} // namespace Tallow
