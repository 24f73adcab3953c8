/*
 * Merges lists of systems and runs them phase by phase, a merged group after the systems already
 * there.
 */
#include "engine/entities/Systems.h"

namespace Tallow::QuillEngine {

FeatureSystems& FeatureSystems::Add(FeatureSystems group) {
    auto append = [](auto& to, auto& from) { to.insert(to.end(), from.begin(), from.end()); };
    append(_initialize, group._initialize);
    append(_execute, group._execute);
    append(_cleanup, group._cleanup);
    append(_tearDown, group._tearDown);
    // The phase lists hold bare pointers; this shared ownership keeps the systems alive once
    // `group` is gone.
    append(_systems, group._systems);
    return *this;
}

void FeatureSystems::Initialize() {
    for (auto& [system, type] : _initialize) system->Initialize();
}
void FeatureSystems::Execute() {
    for (auto& [system, waiting] : _execute)
        if (*waiting) system->Execute();
}
void FeatureSystems::Cleanup() {
    for (auto* system : _cleanup) system->Cleanup();
}
void FeatureSystems::TearDown() {
    for (auto* system : _tearDown) system->TearDown();
}

} // namespace Tallow::QuillEngine
