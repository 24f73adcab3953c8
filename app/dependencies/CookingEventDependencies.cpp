/*
 * Sets up the kitchen scene and, separately, the two level events that announce timed events and
 * start a kitchen event from the town. The scene's builder begins with cameras, input, windows and
 * counters, goes on to the registrations shared with other scenes, and ends with what belongs to
 * the kitchen alone. The town's part needs a level event factory that can be resolved at once.
 */
#include "app/dependencies/CookingEventDependencies.h"

#include "app/dependencies/CheckpointDependencies.h"
#include "app/dependencies/HudDependencies.h"
#include "app/dependencies/SceneDependencies.h"
#include "app/dependencies/WindowDependencies.h"
#include "events/announcements/AnnouncementLevelEvent.h"
#include "events/kitchen/scene/CookingEventLevelsController.h"
#include "events/kitchen/town/CookingEventIconController.h"
#include "framework/helpers/DeviceHelpers.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/controls/RootContainer.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/map/restore/SaveToGameStateCommand.h"
#include "ui/character/Match3Character.h"
#include "ui/hud/HudButtons.h"
#include "ui/windows/WindowsWarmUp.h"

namespace Tallow {

void BuildTownTimedEvents(Container& container) {
    const auto events = container.Resolve<LevelEventProcessorFactory>();
    events->Register<AnnouncementLevelEvent>(LevelEventType::AnnouncementEvent);
    events->Register<StartCookingEventProcessor>(LevelEventType::StartCookingEvent);
}

void CookingEventDependenciesBuilder::Build(Container& container) {
    container.RegisterSceneObject<ICamerasContainer, CookingEventCamerasContainer>("CamerasRoot");
    BuildWorldInput(container);
    BuildSceneWindows(container);
    BuildHud(container);
    CommonDependenciesBuilder().Build(container);
    BuildKitchenCheckpoints(container);

    container.RegisterSceneObject<EventTimerPanel>("ScreenSpaceUI/SafeArea/HUD/TimerPanel");
    // A further root beside the two from the common builder, again told apart by its name.
    container.RegisterSceneObject<IRootContainer>("WorldSpaceUI/TooltipContainer", "WorldTooltipContainer");
    container.RegisterSingleton<IWindowsWarmUpContainer, EventsWindowsWarmUpContainer>();
    container.RegisterSingleton<ISaveRestoreCommand, SaveToEventGameSateCommand>();
    // The type and scene path are those of the tutorial overlay in the common builder, but the
    // template is the event's character. It is registered after that builder has run.
    container.RegisterLazyTemplateObject<Match3Character>(
        "ScreenSpaceUI/Match3Character", "Match3/Match3EventCharacter", std::numeric_limits<int>::max());
    // One name serves for both path and template: on a tablet they are "Main/LevelsTablet" and
    // "Events/LevelsTablet".
    const std::string table = DeviceHelper::IsTablet() ? "LevelsTablet" : "LevelsMobile";
    container.RegisterLazyTemplateObject<CookingEventLevelsController>("Main/" + table, "Events/" + table, 1);
}

} // namespace Tallow
