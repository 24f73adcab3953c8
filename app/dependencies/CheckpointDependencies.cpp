/*
 * Registers the checkpoint tools of the whole run, the town and the kitchen. Each function tests
 * the debug switch itself, so callers can call it unconditionally.
 */
#include "app/dependencies/CheckpointDependencies.h"

#include "devtools/checkpoints/CookingEventCheckpointSynchronizer.h"
#include "devtools/checkpoints/MapCheckpointSynchronizer.h"
#include "framework/core/DebugBuild.h"

namespace Tallow {

void BuildDeveloperSaves(Container& container) {
    if (!DebugBuild::IsOn()) return;
    // Both writers share one interface and are told apart by the names "Global" and "Local".
    container.RegisterSingleton<IConfigurationWriter, FileConfigurationWriter>("Global");
    container.RegisterSingleton<IConfigurationWriter, PrefsConfigurationWriter>("Local");
    container.RegisterSingleton<IConfigurationSaver, BinarySaver>();
    container.RegisterSingletonDependentInstance<SaverController>(SaverController::Instance());
}

// Town and kitchen bind the same interface to different synchronizers, so a scene should take just
// one of the two.
void BuildTownCheckpoints(Container& container) {
    if (DebugBuild::IsOn()) container.RegisterSingleton<ICheckpointSynchronizer, MapCheckpointSynchronizer>();
}

void BuildKitchenCheckpoints(Container& container) {
    if (DebugBuild::IsOn())
        container.RegisterSingleton<ICheckpointSynchronizer, CookingEventCheckpointSynchronizer>();
}

} // namespace Tallow
