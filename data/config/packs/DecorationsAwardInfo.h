#pragma once
#include "platform/core/Vectors.h"

namespace Tallow {

struct DecorationAwardInfo {
    float DialogueDuration = 0;
    SerializedVector3 DialoguePosition;
};
BOOST_DESCRIBE_STRUCT(DecorationAwardInfo, (), (DialogueDuration, DialoguePosition))

/// How the girl admires each decoration of the home.
struct DecorationsAwardInfo {
    std::vector<DecorationAwardInfo> data;
};
BOOST_DESCRIBE_STRUCT(DecorationsAwardInfo, (), (data))

} // namespace Tallow
