#pragma once
#include "platform/core/Text.h"

namespace Tallow {

/// The text so that none of it is read as a tag: for what a player typed. A word joiner, which takes no room,
/// follows each "<".
inline std::string WithoutMarkup(std::string_view text) { return Replace(text, "<", "<\u2060"); }

} // namespace Tallow
