#pragma once
#include "app/map/BaseMapAfterGameIniter.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/localization/LanguageList.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow {

/// Builds the town anew behind a banner, as after a level that wasn't won.
class ReloadMapCommand : public IReloadMapCommand {
public:
    void Execute() override {
        const auto level = DIContainerShell::Container().Resolve<CurrentLevelInfoContainerWrapper>()->Info();
        LoadMapSceneWithBannerCommand().ExecuteAsyncWithData(
            level.BuildingType, std::make_shared<BaseMapAfterGameIniter>(level.Level, false));
    }
};

} // namespace Tallow
