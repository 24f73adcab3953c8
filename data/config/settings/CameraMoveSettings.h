#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// How far away a thing must be for the town's camera to go there.
struct CameraMoveSettings {
    float Threshold = 0, CameraZoomThreshold = 0, SharedThreshold = 0;
};
BOOST_DESCRIBE_STRUCT(CameraMoveSettings, (), (Threshold, CameraZoomThreshold, SharedThreshold))

} // namespace Tallow
