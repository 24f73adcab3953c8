#pragma once

#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/Match3LevelSelecter.h"
#include "data/progress/StoryEnd.h"
#include "match3/session/start/StartWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Opens the window before the player's next level in the town. After the last one it promises more: every
/// way to a level leads through here.
class OpenStartLevelWindowCommand : public IDependent {
public:
    /// `trigger` is "manual" for the player's own press, else "auto". The package may be `NoPackage`.
    void Open(const std::string& trigger, int packageId);
    /// Until it has closed.
    Task<> OpenAwaitable(const std::string& trigger, int packageId);

private:
    StartLevelWindowModelData MakeData(const std::string& trigger, int packageId);

    Dependency<Tallow::StoryEnd> StoryEnd{this};
    Dependency<Match3LevelSelecter> LevelSelecter{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

} // namespace Tallow
