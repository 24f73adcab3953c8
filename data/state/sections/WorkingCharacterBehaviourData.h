/*
 * Keeps one index in the save, the last running state, which is 0 until SetLastState or a loaded
 * save gives another.
 */
#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// What the working characters did last.
class WorkingCharacterBehaviourData : public UserData<WorkingCharacterBehaviourData> {
public:
    int LastRunningState() const { return lastRunningState; }
    void SetLastState(int index) { Store(lastRunningState, index); }

private:
    int lastRunningState = 0;
    BOOST_DESCRIBE_CLASS(WorkingCharacterBehaviourData, (), (), (), (lastRunningState))
};

} // namespace Tallow
