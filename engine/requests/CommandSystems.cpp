#include "engine/requests/CommandSystems.h"
namespace Tallow::QuillEngine {
FeatureSystems CommandSystems(Services&) { return {}; }
} // namespace Tallow::QuillEngine
