#pragma once

namespace Tallow {

class Container;

/// What places, shows and moves the town's characters.
void BuildTownCharacters(Container& container);

} // namespace Tallow
