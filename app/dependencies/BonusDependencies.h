#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// For a level: the three bonus buttons, and who looks after them.
void BuildBonuses(Container& container);

} // namespace Tallow
