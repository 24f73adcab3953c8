#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// For a level: all that follows its win.
void BuildWin(Container& container);

} // namespace Tallow
