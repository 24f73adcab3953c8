#pragma once
#include "match3/session/AppModel.h"
#include "platform/core/Task.h"

namespace Tallow {

/// Leaves the current scene for a level.
class LoadMatch3SceneCommand {
public:
    Task<> Execute(int level, BuildingType building) const;
};

} // namespace Tallow
