/*
 * Registers the server side by running CommunicationModule on the container and then adding
 * BindPlatformService.
 */
#include "app/dependencies/SceneDependencies.h"
#include "server/CommunicationModule.h"
#include "town/account/BindPlatformService.h"

namespace Tallow {

void BuildServer(Container& container) {
    CommunicationModule().Build(container);
    container.RegisterSingleton<BindPlatformService>();
}

} // namespace Tallow
