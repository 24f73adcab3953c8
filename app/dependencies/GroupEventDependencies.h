#pragma once

namespace Tallow {

class Container;

/// The two competitions: their level events and the water carrier, in the town's scope after the story.
void BuildGroupEvents(Container& container);

} // namespace Tallow
