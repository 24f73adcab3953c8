#pragma once

namespace Tallow {

class Container;

/// For a level: the screens that frame it, its settings, and the ways out of it without a win.
void BuildLevelSession(Container& container);

} // namespace Tallow
