#pragma once
#include "platform/core/Task.h"

namespace Tallow {

/// The server's part of the developer's way in: sign-ins, authorization and new packs. Nobody is asked for
/// consent on this way, so any server but the sandbox is left out.
Task<> StartUpWithSandbox();

} // namespace Tallow
