/*
 * Takes the start-up steps in strict order: a data version for a new player, the choice of server,
 * both sign-ins, then authorization and new level packs. Each awaited step ends before the next
 * begins, and whatever follows the sign-ins is reached only with a server.
 */
#include "app/player/SandboxStartUp.h"

#include "framework/container/DIContainerShell.h"
#include "server/auth/StartupAuthorizationService.h"
#include "server/sync/LevelsConfigProcessor.h"
#include "server/transport/DefaultServerSettings.h"
#include "server/transport/ProxyController.h"

namespace Tallow {

Task<> StartUpWithSandbox() {
    Container& services = DIContainerShell::Container();
    // Without a version, a later start would take whoever has played here for a new player.
    if (auto versions = services.Resolve<DataVersionController>(); versions->IsRegistration())
        versions->CreateData();
    if (!DefaultServerSettings::IsSandbox()) DefaultServerSettings::ChooseNone();
    auto signIns = services.Resolve<SignIns>();
    co_await signIns->Fb->InitAwaitable();
    co_await signIns->Apple->InitAwaitable();
    if (!DefaultServerSettings::HasServer()) co_return;

    ProxyController::Init();
    co_await services.Resolve<StartupAuthorizationService>()->Initialize();
    auto packs = services.Resolve<LevelsConfigProcessor>();
    co_await packs->Process();
    if (packs->NewPacksCount() == 0) co_return;
    co_await packs->DownloadPacks();
    // The levels are read here only after a download; without new packs the function has already
    // returned.
    services.Resolve<ILevelProvider>()->Init();
}

} // namespace Tallow
