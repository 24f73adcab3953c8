#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// The coins of a won level. Bounds are included but for `MaxExtra`.
struct LevelAwardData {
    int MinCount = 0, MaxCount = 0;
    int ExplosionToGoldRatio = 0;             // coins for each special chip of the final blast
    int MaxExtra = 0, MinExtra = 0;           // for a level that brings the town nothing
    int ExploMinCount = 0, ExploMaxCount = 0; // for a player who skips the blast, and for the moves left then
    int BlastMinCount = 0, BlastMaxCount = 0;
};
BOOST_DESCRIBE_STRUCT(LevelAwardData, (),
                      (MinCount, MaxCount, ExplosionToGoldRatio, MaxExtra, MinExtra, ExploMinCount,
                       ExploMaxCount, BlastMinCount, BlastMaxCount))

} // namespace Tallow
