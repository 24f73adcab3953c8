#include "app/dependencies/StoryDependencies.h"

#include "data/story/LevelEventsGetter.h"
#include "town/events/CharacterProcessors.h"
#include "town/events/LevelEventProcessorFactory.h"
#include "town/events/LevelProcessors.h"

namespace Tallow {

static void RegisterStoryEvents(LevelEventProcessorFactory& events) {
    using enum LevelEventType;
    events.Register<OnLevelOpenedLevelEventProcessor>(OnLevelOpened);
    events.Register<LevelDetailsEventProcessor>(LevelDetails);
    events.Register<UnlockInterfaceLevelEventProcessor>(UnlockInterface);
    events.Register<ShowLevelTaskEventProcessor>(ShowLevelTask);
    events.Register<SendTutorAnalyticsEventProcessor>(SendTutorAnalyticsEvent);

    events.Register<DialogueLevelEventProcessor>(Dialogue);
    events.Register<SetMainCharacterDialoguesProcessor>(SetMainCharacterDialogues);
    events.Register<SetCharacterPositionEventProcessor>(SetCharacterPosition);
}

void BuildStory(Container& container) {
    container.RegisterSingleton<LevelEventsGetter>();
    container.RegisterSingleton<LevelEventProcessorFactory>();
    RegisterStoryEvents(*container.Resolve<LevelEventProcessorFactory>());
}

} // namespace Tallow
