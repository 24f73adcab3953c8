/*
 * Waits for at least one late update, and for more while its object exists but is inactive.
 */
#include "framework/commands/WaitLateUpdateCommand.h"
#include "platform/core/Waits.h"

namespace Tallow {

Task<> WaitLateUpdateCommand::ExecuteAwaitable(std::stop_token token) {
    do {
        co_await NextLateUpdate(token);
    } while (data && !data->IsActiveInHierarchy());
}

} // namespace Tallow
