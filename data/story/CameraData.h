#pragma once
#include "platform/core/Vectors.h"

namespace Tallow {

/// How much of the town the camera shows: half of its height, in units of the world.
enum class CameraZoom {
    Close = 370,
    Middle = 450,
    MiddleFar = 700,
    Far = 1000,
    ExtremeFar = 1200,
    FreakingFar = 1500
};
BOOST_DESCRIBE_ENUM(CameraZoom, Close, Middle, MiddleFar, Far, ExtremeFar, FreakingFar)

/// A place that the camera looks at.
struct CameraData {
    SerializedVector2 CameraPosition;
    Tallow::CameraZoom CameraZoom = Tallow::CameraZoom::Middle;
};
BOOST_DESCRIBE_STRUCT(CameraData, (), (CameraPosition, CameraZoom))

} // namespace Tallow
