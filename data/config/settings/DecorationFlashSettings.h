#pragma once
#include "platform/core/Json.h"
#include "platform/graphics/Color.h"

namespace Tallow {

/// How a decoration flashes: up to `EndValue` in `FlashSpeed` seconds, and back.
struct DecorationFlashSettings {
    float EndValue = 0, FlashSpeed = 0;
    Color FlashColor;
};
BOOST_DESCRIBE_STRUCT(DecorationFlashSettings, (), (EndValue, FlashSpeed, FlashColor))

} // namespace Tallow
