#pragma once
#include "data/state/UserDataContainer.h"
#include "framework/controllers/BaseController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// After an update, asks for the letter at each visit until its gift is taken.
class UpdateLetterController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    /// False if either can't be read.
    static bool CurrentVersionIsHigher(const std::string& prevVersion);

    Dependency<UserDataContainer> UserData{this};
};

class ShowUpdateLetterWindowEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<IOpenWindowCommand> Windows{this};
};

} // namespace Tallow
