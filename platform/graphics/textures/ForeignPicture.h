#pragma once
#include "platform/graphics/Sprite.h"

namespace Tallow {

/// A sprite of the whole PNG or JPEG picture in these bytes, which may come from anywhere. Anything else
/// throws an Exception, and so does a picture wider or higher than `mostPixels`, before it is unpacked.
std::shared_ptr<const Sprite> DecodeSprite(std::string_view bytes, int mostPixels);

} // namespace Tallow
