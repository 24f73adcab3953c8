#pragma once

namespace Tallow {

class Container;

/// Hiring and buying, in the town and in a level.
void BuildHiring(Container& container);
/// The workers' and amulets' life in the town, after its story.
void BuildTownHelpers(Container& container);

} // namespace Tallow
