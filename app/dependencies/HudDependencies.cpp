/*
 * Registers the interface in layers: services for the whole run, the tutorial overlay, the
 * counters, and the town's additions to the counters. Scene objects are found by their paths, so a
 * node that is moved or renamed in the scene needs the same change here. No function resolves
 * anything, which leaves the builders free of needs at registration time.
 */
#include "app/dependencies/HudDependencies.h"

#include "toolkit/flights/PickUpItemViews.h"
#include "town/dialogues/DialogueViews.h"
#include "town/dialogues/ImageToSpriteTranslator.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/hud/OpenM3Button.h"
#include "town/hud/task/LevelTaskView.h"
#include "ui/character/Match3Character.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/PlayerResourcesUI.h"
#include "ui/hud/icons/IconPanelContainer.h"
#include "ui/tutorial/ShowTutorialCommand.h"

namespace Tallow {

void BuildHudServices(Container& container) {
    container.RegisterSingleton<ICollectCoinsCommand>();
    container.RegisterType<OpenStartLevelWindowCommand>();
}

// The three objects share one parent and all ask for the last place among its children, so what is
// created later may come to stand behind or before another.
void BuildTutorialOverlay(Container& container) {
    constexpr int onTop = std::numeric_limits<int>::max();
    container.RegisterSingleton<TutorialObjectsContainer>();
    // The first string is the place in the scene, the second the template.
    container.RegisterLazyTemplateObject<TutorialMask>("ScreenSpaceUI/TutorialMask", "UI/TutorialMask",
                                                       onTop);
    container.RegisterLazyTemplateObject<TutorialFocus>("ScreenSpaceUI/TutorialFocus", "UI/TutorialFocus",
                                                        onTop);
    container.RegisterLazyTemplateObject<Match3Character>("ScreenSpaceUI/Match3Character",
                                                          "Match3/Match3Character", onTop);
}

void BuildHud(Container& container) {
    // Two types are registered for one path: both are looked up on the same HUD object.
    container.RegisterSceneObject<HUDView>("ScreenSpaceUI/SafeArea/HUD");
    container.RegisterSceneObject<PlayerResourcesUI>("ScreenSpaceUI/SafeArea/HUD");
    container.RegisterSceneObject<LifesPanelUI>("ScreenSpaceUI/SafeArea/HUD/LivesPanel");
    container.RegisterSceneObject<IconPanelContainer>("ScreenSpaceUI/SafeArea/HUD/IconPanelContainer");
    container.RegisterSceneObject<LeftIconPanelContainer>(
        "ScreenSpaceUI/SafeArea/HUD/LeftIconPanelContainer");
}

// This includes BuildHud, so a scene calls one or the other, not both.
void BuildTownHud(Container& container) {
    BuildHud(container);
    container.RegisterSceneObject<OpenM3Button>("ScreenSpaceUI/SafeArea/HUD/PlayM3Button");
    // The tasks lie inside the play button's node and move with it if its path changes.
    container.RegisterSceneObject<LevelTaskViewsContainer>(
        "ScreenSpaceUI/SafeArea/HUD/PlayM3Button/LevelTasks");
    container.RegisterSingleton<PickUpItemViewsContainer>();
    container.RegisterSingleton<PointersController>();
    container.RegisterType<IShowDialogueCommand>();
    container.RegisterSingleton<DialogueViewsContainer>();
    container.RegisterSingleton<IImageToSpriteTranslatorCommand>();
}

} // namespace Tallow
