#pragma once
#include "data/BoardTypes.h"
#include "platform/core/Json.h"

namespace Tallow {

/// The moves left of a won level become special chips, of the two types in turn.
struct FinalBlastData {
    int MoveToBoosterRatio = 0;
    SlotType EvenType = SlotType::Ordinary, OddType = SlotType::Ordinary;
};
BOOST_DESCRIBE_STRUCT(FinalBlastData, (), (MoveToBoosterRatio, EvenType, OddType))

} // namespace Tallow
