#pragma once
#include "platform/core/Delegate.h"

#include <boost/describe.hpp>
#include <memory>

namespace Tallow {

enum class GroupEventType { None = 0, BoosterEvent = 1, WinnerEvent = 2 };
BOOST_DESCRIBE_ENUM(GroupEventType, None, BoosterEvent, WinnerEvent)

/// The climb that a rating window is to show; both 0 for none.
struct GroupEventsRatingWindowModelData {
    int NewPlace = 0, PreviousPlace = 0;
};

/// The town's queue has come to a competition. It goes on when the last copy of `callback` is dropped.
struct StartGroupEventEvent {
    GroupEventType Type = GroupEventType::None;
    std::shared_ptr<Subscription> callback;
};

/// A rating window has closed, and all that follows it is over. `Value`: it has finished the event.
struct FinishGroupEventEvent {
    GroupEventType Type = GroupEventType::None;
    bool Value = false;
};

} // namespace Tallow
