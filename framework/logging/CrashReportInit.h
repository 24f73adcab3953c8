#pragma once
#include "platform/scene/Component.h"

namespace Tallow {

/// Collects the errors of the game and reports them, with the player's state, once the player has agreed to
/// it.
class CrashReportInit : public Component {
public:
    /// Queues an error, and those that caused it, for the report. Any thread.
    static void TrackException(std::exception_ptr exception);
};

} // namespace Tallow
