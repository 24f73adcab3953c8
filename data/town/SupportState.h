#pragma once

#include <boost/describe.hpp>

namespace Tallow {

/// A worker or an amulet: not in the town yet, there, or at work.
enum class SupportState { Closed = 0, Opened = 1, Activated = 2 };
BOOST_DESCRIBE_ENUM(SupportState, Closed, Opened, Activated)

} // namespace Tallow
