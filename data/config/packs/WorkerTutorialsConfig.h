#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// By level, for players of an older version: "Building/openWorkerStep/startWindowStep".
using WorkerTutorialsConfig = OrderedMap<std::string, std::string>;

} // namespace Tallow
