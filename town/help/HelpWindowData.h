#pragma once
#include "platform/core/Delegate.h"

namespace Tallow {

/// What the help window is opened with.
struct HelpSystemWindowModelData {
    /// Called once, after the window has closed: whether a message was sent. May be empty.
    Delegate<void(bool)> SendFeedback;
    /// The topic whose form shows at once; 0 for the list of topics.
    int SelectedTopic = 0;
    /// Called as soon as it is known whether a message has arrived, also when the window is gone by then. May
    /// be empty.
    Delegate<void(bool)> OnDelivered;
};

} // namespace Tallow
