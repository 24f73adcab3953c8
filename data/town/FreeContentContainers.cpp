/*
 * Adds to the stored free helpers what is special to each kind: amulets have a second list in
 * memory, and support workers get a timer along with their entry.
 */
#include "data/town/FreeContentContainers.h"

#include "framework/core/ServerTime.h"

namespace Tallow {

bool FreeAmuletsContentContainer::Contains(BuildingType building) const {
    return DuringLevelFreeContentContainer::Contains(int(building)) ||
           std::find(Data.begin(), Data.end(), building) != Data.end();
}

void FreeAmuletsContentContainer::Clear() {
    DuringLevelFreeContentContainer::Clear();
    Data.clear();
}

void FreeSupportWorkersContainer::Add(int workerId, const WorkerInfo& info) {
    DuringLevelFreeContentContainer::Add(workerId, info);
    Timers->AddTimerData(info, {ServerTime::UtcNow(), TimerData::Eternal});
}

void FreeSupportWorkersContainer::Clear() {
    // Timers go first, because the list that names their workers is emptied next.
    for (const WorkerInfo& worker : Container()) Timers->RemoveTimerData(worker);
    DuringLevelFreeContentContainer::Clear();
}

} // namespace Tallow
