/*
 * Registers the screens, HUD parts and services of a level being played. The HUD and its settings
 * panel are given by their path in the scene alone; the start screen, the winners' event panels
 * and the advantage effect carry a template path as well. Match3DependenciesBuilder calls this
 * between the bonuses and the win.
 */
#include "app/dependencies/SessionDependencies.h"

#include "match3/session/GameAchievementsLogger.h"
#include "match3/session/hud/Match3HudController.h"
#include "match3/session/hud/SettingsPanel.h"
#include "match3/session/leaving/BuyGoalsContoller.h"
#include "match3/session/screens/AdvantageEffectView.h"
#include "match3/session/screens/Match3StartScreen.h"
#include "match3/session/screens/WinnersEventScreens.h"

namespace Tallow {

void BuildLevelSession(Container& container) {
    // The largest int, passed as the last argument of each template registration in this function.
    // FadeScreenView, by contrast, is registered with 0.
    constexpr int OnTop = std::numeric_limits<int>::max();
    container.RegisterSceneObject<Match3HudController>("ScreenSpaceUI/SafeArea/HUD");
    container.RegisterSceneObject<SettingsPanel>("ScreenSpaceUI/SafeArea/HUD/SettingsPanel");
    container.RegisterLazyTemplateObject<Match3StartScreen>("ScreenSpaceUI/Match3StartScreen",
                                                            "Match3/UI/Match3StartScreen", OnTop);
    container.RegisterLazyTemplateObject<Match3WinnersEventStartPanel>(
        "ScreenSpaceUI/Match3WinnersEventStartPanel", "Match3/UI/WinnersEventStartPanel", OnTop);
    container.RegisterLazyTemplateObject<Match3WinnersEventFinishScreenView>(
        "ScreenSpaceUI/Match3WinnersEventFinishScreenView", "Match3/UI/Match3WinnersEventFinishScreenView",
        OnTop);
    container.RegisterLazyTemplateObject<AdvantageEffectView>("ScreenSpaceUI/AdvantageView",
                                                              "Match3/UI/Effects/AdvantageView", OnTop);
    container.RegisterSingleton<GameAchievementsLogger>();
    container.RegisterSingleton<BuyGoalsContoller>();
    container.RegisterType<ExitGameCommand>();
}

} // namespace Tallow
