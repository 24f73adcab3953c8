#pragma once
#include "platform/motion/Clip.h"

namespace Tallow {

/// A text of sections with everything from the file in `folder` that it `extends`. Where both have an item of
/// the same name, its own counts; of a bone, slot or skin, what it says.
JsonObject WithExtended(const JsonObject& text, std::string_view folder);

} // namespace Tallow
