#include "town/tutorials/TutorialProcessors.h"

#include "match3/session/Match3Initer.h"
#include "town/hud/OpenM3Button.h"

namespace Tallow {

Task<> NameWindowEventProcessor::ExecuteView() {
    if (!UserData->playerData.PlayerName().empty()) co_return;
    co_await OpenWindowCommand->ExecuteAndWaitClosed<UserNameWindowModel>();
    co_await SocialService->GetReward();
}

Task<> FirstPlayEventProcessor::ExecuteView() {
    co_await NameWindowEventProcessor::ExecuteView();
    StartLevel();
}

void FirstPlayEventProcessor::StartLevel() {
    const LevelStart start{currentLevel, BuildingType::Gardenbed, LevelInfo->Info().LevelType,
                           Modificators->Build(BuildingType::Gardenbed)};
    LoadSceneCommands->Get<LoadMatch3SceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        start.Building, std::make_shared<Match3Initer>(start));
}

Task<> PlayM3EventProcessor::ExecuteView() {
    Tutorial->ShowStartLevelTutorial();
    EventsBus::Publish(ShowPlayBtnArrowEvent{});
    co_return;
}

Task<> ChooseDecorationTutorialProcessor::ExecuteView() {
    constexpr int TooltipsTutorial = 2;
    if (UserData->decorationSkinsData.IsTutorialDone(TooltipsTutorial)) co_return;
    Tutorial->ShowChooseDecorTutorial(Decorations->GetView({BuildingType::PoultryYard, 1}),
                                      [player = Reference<UserDataContainer>(UserData)] {
                                          player->decorationSkinsData.FinishTutorial(TooltipsTutorial);
                                      });
}

} // namespace Tallow
