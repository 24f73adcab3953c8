/*
 * Adds to an event of a level the number and prefix that fit the current scope.
 */
#include "analytics/events/AmplitudeEventsProvider.h"

namespace Tallow {

int AmplitudeEventsProvider::GetLevel() const {
    return IsCooking() ? Match3Progression->GetLastLevel() : UserDataContainer->playerData.GetLevel();
}

void AmplitudeEventsProvider::SendOfLevel(const std::string& name, Parameters parameters) {
    // The level is read inside the guard too, so that covers more than the sending.
    Guarded(name, [&] {
        EventParameters all{{"level", GetLevel()}};
        all.insert(parameters);
        Send(GetLevelPrefix() + name, all);
    });
}

} // namespace Tallow
