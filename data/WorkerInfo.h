/*
 * Describes a worker by building and kind and packs both into one number, which serves as identity
 * and can be unpacked again.
 */
#pragma once
#include "data/BuildingType.h"
#include "platform/core/Vectors.h"

namespace Tallow {

/// A worker's slot in the town. Its position only travels along.
struct WorkerInfo {
    BuildingType ForBuilding = BuildingType::None;
    Tallow::WorkerType WorkerType = Tallow::WorkerType::Support;
    glm::vec2 Position{0};

    // Mill (8) with Support (0) gives 900, and FromId turns 900 back into 900 / 100 - 1 = 8 and 0.
    int GetId() const { return int(ForBuilding) * 100 + int(WorkerType) + 100; }
    /// "Mill_Support"
    std::string GetKey() const { return EnumName(ForBuilding) + "_" + EnumName(WorkerType); }
    // The position isn't part of the number and stays zero.
    static WorkerInfo FromId(int id) { return {BuildingType(id / 100 - 1), Tallow::WorkerType(id % 100)}; }
    friend bool operator==(const WorkerInfo& a, const WorkerInfo& b) { return a.GetId() == b.GetId(); }
};
BOOST_DESCRIBE_STRUCT(WorkerInfo, (), (ForBuilding, WorkerType, Position))

} // namespace Tallow
