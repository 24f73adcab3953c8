#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// The keys of tooltip texts: by the tooltip's class, then by what it stands on.
using TooltipKeysConfig = OrderedMap<std::string, OrderedMap<std::string, std::string>>;

} // namespace Tallow
