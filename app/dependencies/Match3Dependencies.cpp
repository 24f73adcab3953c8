/*
 * Assembles the container of a level scene: views looked up in the scene, views registered with a
 * template, the game's controllers and loggers, and the factories for slots and cells. Bonuses,
 * the session and the win come from their own builder functions, and the registrations shared with
 * other scenes come last. Two entries are given as lambdas: one hands out the registered
 * GameController under a second interface, the other makes the list of slot providers.
 */
#include "app/dependencies/BonusDependencies.h"
#include "app/dependencies/SceneDependencies.h"
#include "app/dependencies/SessionDependencies.h"
#include "app/dependencies/WinDependencies.h"
#include "app/dependencies/WindowDependencies.h"
#include "match3/board/BoardShapes.h"
#include "match3/board/FieldSizeController.h"
#include "match3/board/HighlightShapeCommand.h"
#include "match3/board/ViewFactories.h"
#include "match3/board/cells/ConveyorMover.h"
#include "match3/session/GameBack.h"
#include "match3/session/GameFieldCenterPosition.h"
#include "match3/session/GameStateListener.h"
#include "match3/session/character/CharacterControllers.h"
#include "match3/session/hud/RainbowBonus.h"
#include "ui/tutorial/TutorialView.h"
#include "ui/windows/WindowsWarmUp.h"

namespace Tallow {

// Two providers of the same class, told apart only by their slot type. The list comes back by
// value, and its registration in Build wraps it in a shared pointer.
static SlotsProviders MakeSlotsProviders() {
    return {std::make_shared<ColoredSlotsProvider>(SlotType::Ordinary),
            std::make_shared<ColoredSlotsProvider>(SlotType::Worm)};
}

void Match3DependenciesBuilder::Build(Container& container) {
    container.RegisterSceneObject<GoalsView>("ScreenSpaceUI/SafeArea/HUD/LeftPanelUI/GoalView");
    container.RegisterSceneObject<RainbowBonus>("ScreenSpaceUI/SafeArea/HUD/Rainbow");
    container.RegisterLazyTemplateObject<ConveyorMover>("ConveyorMover", "Match3/ConveyorMover", 0);
    // The town registers MapCamerasContainer under the same interface, so code that serves both
    // scenes can ask for ICamerasContainer without knowing which scene it is in.
    container.RegisterSceneObject<ICamerasContainer, Match3CamerasContainer>("MainCamera");
    container.RegisterSceneObject<GameBack>("Background");
    container.RegisterLazyTemplateObject<HighlightingRenderer>("ScreenSpaceUI/HighlightingRenderer",
                                                               "Match3/UI/HighlightingRenderer",
                                                               std::numeric_limits<int>::max());
    container.RegisterLazyTemplateObject<TutorialView>("ScreenSpaceUI/TutorialView", "Tutorial/TutorialView",
                                                       std::numeric_limits<int>::max());
    container.RegisterLazyTemplateObject<CharacterBubble>(
        "ScreenSpaceUI/CharacterBubble", "Match3/CharacterBubble", std::numeric_limits<int>::max());
    container.RegisterSingleton<FXObjectsContainer>();
    container.RegisterSingleton<IWindowsWarmUpContainer, Match3WindowsWarmUpContainer>();
    BuildSceneWindows(container);
    BuildBonuses(container);
    BuildLevelSession(container);
    BuildWin(container);
    container.RegisterSingleton<GameController>();
    // Hands out the GameController singleton and not a second object, so the state reported is
    // that of the game being played. The lambda holds a reference to the container, which must
    // therefore outlive each use of it.
    container.RegisterType<IReportedState>([&container] { return container.Resolve<GameController>(); },
                                           "m3log");
    container.RegisterSingleton<FieldSizeController>();
    container.RegisterSingleton<IGoalsViewDataProvider, Match3GoalsViewDataProvider>();
    container.RegisterSingleton<GameStateListener>();
    container.RegisterSingleton<M3GameDetails>();
    container.RegisterSingleton<LevelStatsProvider>();
    container.RegisterSingleton<BoosterUseDataLogger>();
    container.RegisterSingleton<BonusUsedLogger>();
    container.RegisterSingleton<LevelMatchesLogger>();
    container.RegisterSingleton<LevelAnalytics>();
    container.RegisterSingleton<ViewSlotFactory>();
    container.RegisterSingleton<ViewCellFactory>();
    container.RegisterSingleton<ShapesContainer>();
    container.RegisterSingleton<GameFieldCenterPosition>();
    // As a singleton behind a shared pointer, the list and its two provider objects are the same
    // for everyone who resolves SlotsProviders.
    container.RegisterSingleton<SlotsProviders>(
        [] { return std::make_shared<SlotsProviders>(MakeSlotsProviders()); });
    CommonDependenciesBuilder().Build(container);
}

} // namespace Tallow
