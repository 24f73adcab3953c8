#pragma once
#include "data/progress/Match3Progression.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow {

/// Leaves a level unwon, for where it was started: the town or the kitchen.
class ExitGameCommand : public IDependent {
public:
    void Execute();

private:
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<ISceneIniters> Initers{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
};

} // namespace Tallow
