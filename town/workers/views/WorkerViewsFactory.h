#pragma once
#include "town/workers/views/WorkerViews.h"

namespace Tallow {

namespace WorkerViewsFactory {
inline std::string GetPath(const WorkerInfo& info) { return "Map/Workers/" + info.GetKey(); }
/// At his place in the present stage: of the support building, or for a generator of the building itself.
BaseWorkerView& Build(const WorkerInfo& info);
} // namespace WorkerViewsFactory

namespace WalkingWorkersPathProvider {
/// The template of the way that suits the town as it stands.
std::string Get(const WorkerInfo& info);
} // namespace WalkingWorkersPathProvider

} // namespace Tallow
