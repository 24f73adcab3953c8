/*
 * Keeps the count of a visit's windows, to which openings, reserved places and invitations add.
 */
#include "town/events/VisitWindows.h"

#include "framework/controllers/BaseController.h"
#include "framework/events/EventsBus.h"
#include "ui/windows/WindowEvents.h"

namespace Tallow {

VisitWindows::VisitWindows()
    : _openings(EventsBus::Listen<OpenWindowEvent>([this](const OpenWindowEvent&) { _shown += !_isOver; })),
      _end(EventsBus::Listen<LevelEventsDoneEvent>([this] {
          _isOver = true;
          _hasInvited = false; // what begins before his eyes may invite him, too
      })) {}

Subscription VisitWindows::Expect() {
    ++_expected;
    return Subscription([this] { --_expected; });
}

bool VisitWindows::TryInvite() {
    // A refusal for lack of room comes before the exchange and doesn't use up the invitation.
    if (!HasRoom() || std::exchange(_hasInvited, true)) return false;
    // During the events the opening itself is counted; afterwards openings add nothing.
    if (_isOver) ++_shown;
    return true;
}

} // namespace Tallow
