#pragma once
#include <boost/describe.hpp>

namespace Tallow {

/// The timed events that are announced before the player can take part.
enum class AnnouncedEventType { Cooking = 0, Booster = 1, Winner = 2 };
BOOST_DESCRIBE_ENUM(AnnouncedEventType, Cooking, Booster, Winner)

} // namespace Tallow
