/*
 * Refreshes the held lives from the server when the delay has run out, and answers with what is
 * held.
 */
#include "town/friends/InboxDataProvider.h"

#include "server/api/ReportFailure.h"

namespace Tallow {

Task<std::optional<LifeData>> InboxDataProvider::GetInboxData() {
    if (_currentSec > 0) co_return LivesProvider->LifeData();
    try {
        const LifeDataGetResponse response = co_await LifeDataGetApi->Execute();
        LivesProvider->SetLivesData(response.life, response.time);
        // Only a success starts the delay. After a failure _currentSec stays at 0, so the next
        // call asks again.
        ResetGetDataDelay();
    } catch (...) {
        ReportFailure(Log(), "Failed to get lives data. ");
    }
    co_return LivesProvider->LifeData();
}

void InboxDataProvider::ResetGetDataDelay() {
    _currentSec = GetDataDelay;
    _ticks = TimerManager->OnSecondTick.Subscribe([this] { _currentSec = std::max(_currentSec - 1, 0); });
}

} // namespace Tallow
