/*
 * Sets up the level events of the town and the handlers for notifications. BuildStory registers
 * the event factory, resolves it at once and fills it with a table that ties event types to
 * processor classes. Other town builders later resolve the same factory and add rows of their own,
 * which works because it is a singleton. BuildNotificationHandlers stands apart and fills a
 * container of handlers.
 */
#include "app/dependencies/StoryDependencies.h"

#include "data/story/LevelEventsGetter.h"
#include "town/events/CharacterProcessors.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/events/LevelProcessors.h"
#include "town/events/PushNotifications.h"
#include "town/events/VisitWindows.h"
#include "town/events/shows/AreaProcessors.h"
#include "town/events/shows/BuildingProcessors.h"
#include "town/events/shows/NewDayEventProcessor.h"
#include "town/hud/SevenDayHandler.h"
#include "town/skins/ChooseDecorPanel.h"
#include "town/tutorials/StartLevelWindowTutorial.h"
#include "town/tutorials/TutorialProcessors.h"

namespace Tallow {

static void RegisterStoryEvents(LevelEventProcessorFactory& events) {
    using enum LevelEventType;
    events.Register<OnLevelOpenedLevelEventProcessor>(OnLevelOpened);
    events.Register<LevelDetailsEventProcessor>(LevelDetails);
    events.Register<UnlockInterfaceLevelEventProcessor>(UnlockInterface);
    events.Register<ShowLevelTaskEventProcessor>(ShowLevelTask);
    events.Register<SendTutorAnalyticsEventProcessor>(SendTutorAnalyticsEvent);
    events.Register<PushNotificationEventProcessor>(NotificationHandler);

    events.Register<DialogueLevelEventProcessor>(Dialogue);
    events.Register<SetMainCharacterDialoguesProcessor>(SetMainCharacterDialogues);
    events.Register<SetCharacterPositionEventProcessor>(SetCharacterPosition);
    events.Register<NewDayEventProcessor>(NewDay);

    // Building and Upgrade share one processor class, so a change to it affects both event types.
    events.Register<NewBuildingLevelEventProcessor>(Building);
    events.Register<NewBuildingLevelEventProcessor>(Upgrade);
    events.Register<OpenBuildingLevelEventProcessor>(OpenBuilding);
    events.Register<BuildDecorationLevelEventProcessor>(Decoration);
    events.Register<PresentLevelEventProcessor>(Present);
    events.Register<ShowLockerEventProcessor>(ShowLocker);
    events.Register<UnlockAreaEventProcessor>(UnlockArea);
    // A second row for UnlockArea, this one with a condition. The lambda is true when the first
    // field of the event's data is exactly "Forest"; "forest" in small letters does not match. It
    // reads field 0, so such an event has to carry at least one field.
    events.Register<UnlockAreaForestEventProcessor>(
        UnlockArea, [](const LevelEventData& event) { return DataFields(event.Data)[0] == "Forest"; });

    events.Register<NameWindowEventProcessor>(ShowNameWindow);
    events.Register<FirstPlayEventProcessor>(OpenM3);
    events.Register<PlayM3EventProcessor>(M3Tutorial);
    events.Register<ChooseDecorationTutorialProcessor>(DecorationTutorial2);
}

void BuildStory(Container& container) {
    container.RegisterSingleton<LevelEventsGetter>();
    container.RegisterSingleton<VisitWindows>();
    container.RegisterSingleton<LevelEventProcessorFactory>();
    // The rows go in while the container is still being filled, so the story's rows are in place
    // before BuildTownSavings and BuildTownLevelStart add theirs.
    RegisterStoryEvents(*container.Resolve<LevelEventProcessorFactory>());

    constexpr int onTop = std::numeric_limits<int>::max();
    container.RegisterSceneObject<IChooseDecorPanel, ChooseDecorPanel>(
        "ScreenSpaceUI/SafeArea/HUD/ChooseDecorPanel");
    container.RegisterLazyTemplateObject<MapTutorial>("ScreenSpaceUI/MapTutorial", "Map/UI/MapTutorial",
                                                      onTop);
    container.RegisterLazyTemplateObject<StartLevelWindowTutorial>("ScreenSpaceUI/StartLevelWindowTutorial",
                                                                   "Map/UI/StartLevelWindowTutorial", onTop);
}

void BuildNotificationHandlers(Container& container) {
    // ActionableHandlerContainer has to be registered beforehand. The handlers are created here
    // and given over as shared pointers, with none kept in this function, so their lifetime rests
    // with that container.
    const auto handlers = container.Resolve<ActionableHandlerContainer>();
    handlers->RegisterHandler(std::make_shared<SevenDayHandler>());
    handlers->RegisterHandler(std::make_shared<SevenDayBonusHandler>());
    handlers->RegisterHandler(std::make_shared<BonusGeneratorHandler>());
}

} // namespace Tallow
