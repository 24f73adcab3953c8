#include "town/hud/OpenStartLevelWindowCommand.h"

#include "match3/session/Match3Initer.h"

namespace Tallow {

void OpenStartLevelWindowCommand::Open(const std::string&, int) {
    auto initer = std::make_shared<Match3Initer>(LevelStart::Of(Progression->GetLastLevel()));
    AppScope().Run(LoadSceneCommands->Get<LoadMatch3SceneCommand>()->ExecuteAsync(initer));
}

} // namespace Tallow
