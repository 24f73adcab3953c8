/*
 * Gives the medal event's intro window the end of the current event, and logs that event's data as
 * JSON.
 */
#include "events/group/windows/WinnersEventIntroWindow.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(WinnersEventIntroWindowView);

void WinnersEventIntroWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    viewData.end = EndOfCurrent(*Provider);
    Log().Info("Init " + ToJson(Provider->Events().ValueOr(Provider->CurrentEventId(), {})));
}

} // namespace Tallow
