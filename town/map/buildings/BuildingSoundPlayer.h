#pragma once
#include "data/WorkerInfo.h"
#include "toolkit/audio/AudioCommands.h"

namespace Tallow {

/// Each building has a sound of its own: hens, bees, a creaking sail.
class BuildingSoundPlayer : public IDependent {
public:
    /// Ends with the sound.
    Task<> PlayUpgradeAppear();
    void PlayBackground(BuildingType type);
    /// The sound of its worker setting to work.
    void PlayMain(BuildingType type);
    /// The sound of the building in which that worker lives.
    void PlayForWorker(const WorkerInfo& worker);

private:
    Dependency<IAudioCommandsExecuter> Audio{this};
};

} // namespace Tallow
