#pragma once
#include "platform/core/Delegate.h"

namespace Tallow {

/// Keeps a visit of the town from being all windows. What the story or a gift brings is always shown; what
/// can wait for another visit asks here first, and whoever is refused asks again at the next one.
/// After the visit's events the player opens windows himself: from then on only invitations count.
class VisitWindows {
public:
    VisitWindows();

    /// The visit has shown, and still expects, few enough for so many more.
    bool HasRoom(int windows = 1) const { return _shown + _expected + windows <= Most; }
    /// Keeps room for a window that goes before others though its turn comes late, until just before that.
    [[nodiscard]] Subscription Expect();
    /// For what the player is to join, allow or buy: one a visit, if there is room. True makes it that one.
    bool TryInvite();

private:
    static constexpr int Most = 3;

    int _shown = 0, _expected = 0;
    bool _hasInvited = false, _isOver = false;
    Subscription _openings, _end;
};

} // namespace Tallow
