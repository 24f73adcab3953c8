#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// What shows and grants awards, in town, level and kitchen.
void BuildAwards(Container& container);

} // namespace Tallow
