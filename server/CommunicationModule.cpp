/*
 * Fills the container with the server client, group by group: transport, calls, sign-ins, then the
 * services for credentials, authorization and synchronization. It mostly registers types and
 * leaves their making to the container; the few factories are for objects that need filling by
 * hand or are reached through a second interface. Those factories hold the container by reference,
 * so it has to outlive them.
 */
#include "server/CommunicationModule.h"

#include "platform/core/GameRun.h"
#include "server/auth/StartupAuthorizationService.h"
#include "server/calls/GroupEventCalls.h"
#include "server/calls/LifeCalls.h"
#include "server/events/GroupEventsServerProviders.h"
#include "server/social/LoginService.h"
#include "server/social/PlayerAccount.h"
#include "server/social/SandboxSignIns.h"
#include "server/sync/LevelsConfigProcessor.h"
#include "server/transport/SharedStaticData.h"

namespace Tallow {
namespace {

// The fold makes one registration for each type, from left to right. It registers a class under
// its own type only; one that is asked for by its interface needs a separate call that names both.
template <class... Services>
void RegisterSingletons(Container& container) {
    (container.RegisterSingleton<Services>(), ...);
}

void BuildTransport(Container& container) {
    RegisterSingletons<GameHttpSettings, NetworkStatusMonitor, HttpThrottler, HttpClientFactory, HttpService,
                       Downloader, ApiRequestManager, RepeatRequestConveyorStep>(container);
    // The conveyor gets a factory because its steps are a plain list that has to be filled in. A
    // further step must be resolved and put in here; registering its class alone would not make
    // the conveyor run it.
    container.RegisterSingleton<RequestConveyor>([&container] {
        auto conveyor = std::make_shared<RequestConveyor>();
        conveyor->Steps = {container.Resolve<RepeatRequestConveyorStep>()};
        return conveyor;
    });
    RegisterSingletons<ServerRequestConveyorDecorator, ServerRequestWithAuthV2AtDecorator,
                       ServerRequestWithRenewedAtDecorator, ServerRequestWithDeviceAtDecorator,
                       ServerRequestWithSocialAtDecorator>(container);
}

// The calls are grouped by subject, and all are registered in the same way, so a new one can join
// whichever list it fits.
void BuildCalls(Container& container) {
    RegisterSingletons<AuthorizationV2Api, BindPlatformApi, UnbindPlatformApi, GetPlatformListApi,
                       GetProgressListApi, SetProgressActiveApi, FeedBackApi, AuthV2OblivionApi>(container);
    RegisterSingletons<DataGetAuthV2Api, DataGetDeviceApi, DataGetSocialApi, DataSetAuthV2Api, ConfigApi>(
        container);
    RegisterSingletons<LifeDataGetApi, LifeInboxApi, LifeCompleteApi, LifeSendApi, LifeCharityApi,
                       GetFriendsApi>(container);
    RegisterSingletons<GroupEventDataGetApi, GroupEventStartApi, GroupEventUpdateScoreApi,
                       GroupEventFinishApi>(container);
}

void BuildSignIns(Container& container) {
    container.RegisterSingleton<ISocialSdk, SandboxSocialSdk>();
    container.RegisterSingleton<IAppleAuthManager, SandboxAppleAuthManager>();
    RegisterSingletons<SocialNetwork, FbDecorator, AppleDecorator, SignIns, LoginServiceFb,
                       LoginServiceApple>(container);
    // This takes the place of an earlier registration of the same interface, so it has to run
    // after that one.
    container.RegisterSingleton<IPlayerAccount, PlayerAccount>();
}

} // namespace

void CommunicationModule::Build(Container& container) {
    BuildTransport(container);
    BuildCalls(container);
    BuildSignIns(container);
    RegisterSingletons<DeviceStorage, CredentialsService, AccessTokenReseter, ProfileDeletion,
                       AccountStanding, AuthorizationService, ValidateCredentialsService,
                       StartupAuthorizationService>(container);
    // DataSynchronizationService must stand here under its own type, since the two factories below
    // resolve it by that type.
    RegisterSingletons<DataVersionController, LivesProvider, ServerDataProvider, DataSetProcessor,
                       ServerConfigProcessor, AuthV2SynchronizationController, DataSynchronizationService,
                       LevelsConfigProcessor>(container);
    RegisterSingletons<BoosterEventServerDataProvider, WinnersEventServerDataProvider>(container);
    // Both interfaces lead to the one singleton. Registering the class again for each of them
    // would give separate objects, each with its own state.
    container.RegisterType<IDataSynchronizationService>(
        [&container] { return container.Resolve<DataSynchronizationService>(); });
    container.RegisterType<ITokenRenewal>(
        [&container] { return container.Resolve<DataSynchronizationService>(); });
    // The version is a static outside the container, so it would outlive this run's services and
    // still be there for the next run.
    GameRun::AtEnd([] { SharedStaticData::LastClientVersion.clear(); });
}

} // namespace Tallow
