/*
 * Shows two announcements: an arrow at the play button, whose step ends at once, and a building's
 * window, whose step lasts until it is closed.
 */
#include "town/events/shows/AnnouncingProcessors.h"

#include "framework/events/EventsBus.h"
#include "town/hud/OpenM3Button.h"
#include "town/windows/buildings/BuildingWindowsData.h"

namespace Tallow {

Task<> ArrowPlayBtnEventProcessor::ExecuteView() { co_return EventsBus::Publish(ShowPlayBtnArrowEvent{}); }

Task<> NewBuildingWindowEventProcessor::ExecuteView() {
    // The last value is true only for an upgrade.
    const NewBuildingData window{EnumName(_building), data.Description,
                                 data.Type == LevelEventType::UpgradeBuilding};
    co_await Windows->ExecuteAndWaitClosed<NewBuildingWindowModel>(window);
}

} // namespace Tallow
