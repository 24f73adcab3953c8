#pragma once

namespace Tallow {

class Container;

/// What is known of workers and amulets in every scene, and of what a level brings.
void BuildHelpers(Container& container);
/// The way into a level and into another try; for the town and the level.
void BuildLevelStart(Container& container);
/// The town's start window and what stands beside it; after the story.
void BuildTownLevelStart(Container& container);

} // namespace Tallow
