#pragma once
#include "data/economy/PackageContent.h"

namespace Tallow {

struct AwardData {
    ContentType Type = ContentType::Gold;
    int Count = 0, Id = 0, Duration = 0;
};
BOOST_DESCRIBE_STRUCT(AwardData, (), (Type, Count, Id, Duration))

/// The level at which a new day begins, and what the player gets for it.
struct DayData {
    int Level = 0;
    std::vector<AwardData> Award;
};
BOOST_DESCRIBE_STRUCT(DayData, (), (Level, Award))

/// The days after the first, in ascending order. They also tell in which folder a level lies.
struct DaysData {
    std::vector<DayData> data;

    bool IsUsable() const { return !data.empty(); }
};
BOOST_DESCRIBE_STRUCT(DaysData, (), (data))

} // namespace Tallow
