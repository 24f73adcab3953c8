#pragma once
#include "data/BuildingType.h"
#include "platform/core/Json.h"

namespace Tallow {

/// What the girl says when an area is fenced off, by its building.
struct LockersDialoguesData {
    OrderedMap<BuildingType, std::string> ShowLockerDialogues;
};
BOOST_DESCRIBE_STRUCT(LockersDialoguesData, (), (ShowLockerDialogues))

} // namespace Tallow
