#pragma once

#include "data/events/CookingEventProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "match3/session/start/StartWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Opens the window that offers another try at the running level.
class OpenStartGameWindowCommand : public IDependent {
public:
    /// The packages may be `NoPackage`.
    void Execute(int selectedPackageId, int boughtPackageIndex, bool isMovesSpent);

private:
    /// "Level 3/10"
    std::string EventTitle() const;

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<CookingEventProvider> CookingEvent{this};
};

} // namespace Tallow
