/*
 * Turns steps of the town's queue into tasks that last as long as there is something to see. One
 * template announces a competition on the bus and waits for its listeners; the other opens an
 * intro or a rating and waits for its close. The classes derived from them only fix the template
 * arguments.
 */
#pragma once
#include "data/events/BoosterEventProvider.h"
#include "data/events/WinnersEventProvider.h"
#include "events/group/GroupEventEvents.h"
#include "framework/events/EventsBus.h"
#include "server/api/ConnectionReachability.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// A competition's turn in the town's queue: it lasts while its controller shows what is new.
template <GroupEventType Type>
class StartGroupEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override {
        const Completion<> shown;
        // This task keeps no copy of the callback. If no listener holds on to one, it is dropped
        // once the event has been published, and the wait below ends at once.
        EventsBus::Publish(
            StartGroupEventEvent{Type, std::make_shared<Subscription>([shown] { shown.Set(); })});
        co_await shown;
    }
};

class StartBoosterEventProcessor : public StartGroupEventProcessor<GroupEventType::BoosterEvent> {};
class StartWinnersEventProcessor : public StartGroupEventProcessor<GroupEventType::WinnerEvent> {};

/// The story opens a competition's window, if an event runs. A rating needs the server, too.
template <class Provider, class Model>
class GroupEventWindowProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override {
        // Told from the model's type at compile time: a model that takes data counts as a rating.
        constexpr bool isRating = !std::is_void_v<typename WindowOf<Model>::Data>;
        // The step ends without a window instead of waiting for an event or a connection. An intro
        // opens offline, too.
        if (!Competition->IsEventStarted() || (isRating && !ConnectionReachability::InternetConnectionOn()))
            co_return;
        // No data is passed, so a rating opened from here has no climb to show.
        co_await Windows->ExecuteAndWaitClosed<Model>();
    }

    Dependency<Provider> Competition{this};
    Dependency<IOpenWindowCommand> Windows{this};
};

class BoosterEventIntroEventProcessor
    : public GroupEventWindowProcessor<BoosterEventProvider, BoosterEventIntroWindowModel> {};
class BoosterEventRatingEventProcessor
    : public GroupEventWindowProcessor<BoosterEventProvider, BoosterEventRatingWindowModel> {};
class WinnersEventIntroEventProcessor
    : public GroupEventWindowProcessor<WinnersEventProvider, WinnersEventIntroWindowModel> {};
class WinnersEventRatingEventProcessor
    : public GroupEventWindowProcessor<WinnersEventProvider, WinnersEventRatingWindowModel> {};

} // namespace Tallow
