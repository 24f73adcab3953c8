#pragma once
#include "app/map/BaseMapIniter.h"
#include "framework/localization/LanguageList.h"
#include "framework/scenes/LoadSceneCommands.h"

namespace Tallow {

class ReloadMapCommand : public IReloadMapCommand {
public:
    void Execute() override {
        AppScope().Run(LoadMapSceneCommand().ExecuteAsync(std::make_shared<BaseMapIniter>()));
    }
};

} // namespace Tallow
