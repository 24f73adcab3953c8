#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// What the girl says when the home gets a decoration: keys of texts.
struct DecorationAwardTexts {
    std::vector<std::string> EndTexts;
};
BOOST_DESCRIBE_STRUCT(DecorationAwardTexts, (), (EndTexts))

} // namespace Tallow
