#pragma once
#include "data/BuildingType.h"
#include "platform/core/Json.h"

namespace Tallow {

struct ObjectData {
    BuildingType Name = BuildingType::None;
    bool Unlocked = false; // from the start
    int Level = 0;
    BuildingType SupportFor = BuildingType::None;
};
BOOST_DESCRIBE_STRUCT(ObjectData, (), (Name, Unlocked, Level, SupportFor))

/// The town's buildings as a new player finds them, each once.
struct ObjectsData {
    std::vector<ObjectData> data;
};
BOOST_DESCRIBE_STRUCT(ObjectsData, (), (data))

} // namespace Tallow
