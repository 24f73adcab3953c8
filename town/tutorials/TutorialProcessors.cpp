/*
 * Runs the level events that teach a new player, each in its ExecuteView coroutine. AskName is
 * shared: one event goes on to the reward after it, the other into the first level. The two that
 * point at something on the map only start their hint and end without waiting for the player.
 */
#include "town/tutorials/TutorialProcessors.h"

#include "match3/session/Match3Initer.h"
#include "town/hud/OpenM3Button.h"

namespace Tallow {

Task<bool> NameWindowEventProcessor::AskName() {
    if (!UserData->playerData.PlayerName().empty()) co_return false;
    co_await OpenWindowCommand->ExecuteAndWaitClosed<UserNameWindowModel>();
    // True says that the window was shown and closed, not that a name was entered.
    co_return true;
}

Task<> NameWindowEventProcessor::ExecuteView() {
    // A player who already had a name gets false here, and so no reward.
    if (co_await AskName()) co_await SocialService->GetReward();
}

Task<> FirstPlayEventProcessor::ExecuteView() {
    co_await AskName();
    co_await StartLevel();
}

Task<> FirstPlayEventProcessor::StartLevel() {
    // Gardenbed stands in the start and in its modificators alike, so the two must be changed
    // together.
    const LevelStart start{currentLevel, BuildingType::Gardenbed, LevelInfo->Info().LevelType,
                           Modificators->Build(BuildingType::Gardenbed)};
    LoadSceneCommands->Get<LoadMatch3SceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        start.Building, std::make_shared<Match3Initer>(start));
    co_await Until([] { return false; }); // the level ends this visit
}

Task<> PlayM3EventProcessor::ExecuteView() {
    Tutorial->ShowStartLevelTutorial();
    EventsBus::Publish(ShowPlayBtnArrowEvent{});
    co_return;
}

Task<> ChooseDecorationTutorialProcessor::ExecuteView() {
    constexpr int TooltipsTutorial = 2;
    if (UserData->decorationSkinsData.IsTutorialDone(TooltipsTutorial)) co_return;
    // The tutorial counts as done only once the callback runs; until then it is shown again at
    // each run of this event.
    Tutorial->ShowChooseDecorTutorial(Decorations->GetView({BuildingType::PoultryYard, 1}),
                                      [player = Reference<UserDataContainer>(UserData)] {
                                          player->decorationSkinsData.FinishTutorial(TooltipsTutorial);
                                      });
}

} // namespace Tallow
