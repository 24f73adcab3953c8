#pragma once
#include <string>

namespace Tallow {

/// The version of the running game; downloaded data is kept apart by it.
inline std::string AppVersion() { return "1.0.0"; }

} // namespace Tallow
