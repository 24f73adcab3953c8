#pragma once
#include "data/progress/Match3Progression.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow {

/// The way from the town into the player's next level. It loads the level at once.
class OpenStartLevelWindowCommand : public IDependent {
public:
    static constexpr int NoPackage = -1;

    /// `trigger` is "manual" for the player's own press, else "auto".
    void Open(const std::string& trigger, int packageId);

private:
    Dependency<Match3Progression> Progression{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
};

} // namespace Tallow
