#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// How the camera looks at something that is upgraded.
struct UpgradeSettings {
    std::string zoomMagnitude;
    float zoomTime = 0; // seconds; 0 leaves it to the camera
};
BOOST_DESCRIBE_STRUCT(UpgradeSettings, (), (zoomMagnitude, zoomTime))

struct HomeUpgradeData {
    OrderedMap<int, UpgradeSettings> home, decorations; // by home level, by decoration index
};
BOOST_DESCRIBE_STRUCT(HomeUpgradeData, (), (home, decorations))

} // namespace Tallow
