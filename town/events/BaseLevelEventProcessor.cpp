/*
 * Runs one level event and announces its start and its completion. Init must come first, as it
 * sets the data that Execute, Act and OnExecuted use; Act then either skips the event or plays its
 * view.
 */
#include "town/events/BaseLevelEventProcessor.h"

#include "data/story/LevelEventExecutingEvent.h"
#include "framework/container/DIContainerShell.h"
#include "town/events/LevelEventsCheat.h"
#include "town/map/characters/CharacterEvents.h"

namespace Tallow {

void BaseLevelEventProcessor::Init(int level, const LevelEventData& record) {
    Log().Info(Format("{0}: Init level: {1}", TypeName(typeid(*this)), level));
    DIContainerShell::BuildUp(*this);
    currentLevel = level;
    data = record;
    // Last, so that a subclass finds its dependencies, level and data already set.
    OnInit(DataFields(data.Data));
}

void BaseLevelEventProcessor::Execute(QueueCallback callback) {
    EventsBus::Publish(LevelEventExecutingEvent{data});
    _tasks.Run(CompleteAfter(Act(), std::move(callback)));
}

Task<> BaseLevelEventProcessor::Act() {
    try {
        co_await (LevelEventsCheat::ContainsDisabledGroup(data.Type) ? SkipEvent() : ExecuteView());
    } catch (const CancelledError&) { // the town is being left
        throw;
    } catch (...) {
        // Guarded, so that a failure in the clearing up doesn't keep the character hidden or
        // replace the first error.
        Guarded("Clearing up after a level event", [&] { OnFailed(); });
        EventsBus::Publish(ShowCharacterEvent{.Value = true});
        throw;
    }
}

bool BaseLevelEventProcessor::OnContinue(QueueCallback) {
    _isPaused = false;
    return false;
}

void BaseLevelEventProcessor::OnExecuted() {
    if (completed) EventsBus::Publish(LevelEventExecutedEvent{data});
}

} // namespace Tallow
