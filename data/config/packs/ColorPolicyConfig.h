#pragma once
#include "data/BoardTypes.h"
#include "platform/core/Json.h"

namespace Tallow {

/// By level: the colours of its first chips, in the order in which they are made.
using ColorPolicyConfig = OrderedMap<int, std::vector<SlotColor>>;

} // namespace Tallow
