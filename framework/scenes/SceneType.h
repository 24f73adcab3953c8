#pragma once
#include <boost/describe.hpp>

namespace Tallow {

/// The scenes of the game, each named like its value. A value is also the container's scope for that scene.
enum class SceneType {
    None = 0,
    Welcome = 1,
    Map = 2,
    Match3 = 4,
    Player = 8,
    Loading = 16,
    CookingEvent = 32
};
BOOST_DESCRIBE_ENUM(SceneType, None, Welcome, Map, Match3, Player, Loading, CookingEvent)

} // namespace Tallow
