/*
 * Takes the town from a loaded scene to a running flow. Waking clears what levels and the kitchen
 * left, builds the controllers through the flow and asks the store to open; starting launches a
 * task that waits for the answer before the offers' clocks and the flow begin. _isInitialized
 * joins the two: PostInit sets it, the task polls it, and focus changes are ignored until it is
 * set.
 */
#include "app/map/BaseMapIniter.h"

#include "analytics/notifications/NotificationLaunch.h"
#include "economy/offers/OffersTriggerService.h"
#include "economy/town/OffersMapController.h"
#include "framework/container/DIContainerShell.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "match3/board/ObjectsPool.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"
#include "server/api/ConnectionReachability.h"
#include "server/auth/ProfileDeletion.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "town/map/MapController.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void BaseMapIniter::OnAwake() {
    Container& container = DIContainerShell::Container();
    // This fills the Dependency members, so it must precede the first use of _shaders, _payments
    // and _monetization below.
    container.BuildUp(*this);
    Window::SetFrameRate(30);
    container.ClearScope(int(SceneType::Match3));
    container.ClearScope(int(SceneType::CookingEvent));
    if (ObjectsPool::Exists()) ObjectsPool::DestroyPool();
    _shaders->Preload();
    // The cast is to a reference, so it throws std::bad_cast unless the registered cameras are a
    // MapCamerasContainer.
    dynamic_cast<MapCamerasContainer&>(*container.Resolve<ICamerasContainer>()).Init();
    Guarded("The purchases of another town", [this] { _payments->BringPaidPurchases(); });
    _monetization->Initialize();
    _mapController = CreateControllerCommand().Create<MapController>();
    _mapFlow.Init(*_mapController);
    // Last, because without internet PostInit runs within this very call and asks the root for its
    // OffersMapController, which the flow has to have added by then.
    InitPayments();
}

void BaseMapIniter::InitPayments() {
    if (!ConnectionReachability::InternetConnectionOn()) return PostInit(false);
    // The answer may come after this object is gone; the handle is then empty and the answer is
    // dropped.
    _payments->Initialize([self = Handle<BaseMapIniter>(this)](bool isOpen) {
        if (self) self->PostInit(isOpen);
    });
}

void BaseMapIniter::PostInit(bool paymentServiceInitialized) {
    Log().Info(Format("PostInit paymentServiceInitialized: {0}, InternetConnectionOn: {1}",
                      paymentServiceInitialized, ConnectionReachability::InternetConnectionOn()));
    // Set first: whatever fails in this step must not keep the town from starting.
    if (std::exchange(_isInitialized, true)) return Log().Warn("Already initialized");
    _mapController->GetController<OffersMapController>().DetectForcedOffers();
}

void BaseMapIniter::OnStart() { _tasks.Run(StartFlow()); }

Task<> BaseMapIniter::StartFlow() {
    constexpr double Patience = 1; // real seconds: a synchronisation may set the server's clock back
    Log().Info("OnStart");
    // With an answer already in, the loop is skipped without losing a frame. Otherwise it looks
    // once a frame: at 0.4 seconds it goes round again, at 1.02 it calls PostInit(false), which
    // sets the flag and so ends the loop even if the rest of that step throws.
    for (const double start = Clock::RealTime(); !_isInitialized;) {
        co_await NextFrame();
        if (_isInitialized || Clock::RealTime() - start <= Patience) continue;
        Log().Warn("PaymentService initialization timeout");
        Guarded("Going on without a store", [this] { PostInit(false); });
    }
    Log().Info("OnStart done !");
    Guarded("Starting the offers' clocks", [this] { _monetization->ActivationTriggers(); });
    if (ProfileDeletion::IsDone()) // it was finished in a level, or while this was loading
        DIContainerShell::Container().Resolve<IOpenWindowCommand>()->Execute<ReinstallAppWindowModel>();
    co_await _mapFlow.StartAwaitable();
}

void BaseMapIniter::OnDestroy() {
    // The task goes first, since it uses the flow and the monetization that are shut down below.
    _tasks.Clear();
    if (_monetization) _monetization->DeactivationTriggers();
    DIContainerShell::Container().ClearScope(int(SceneType::Map));
    _mapFlow.Dispose();
    // The flow holds a plain pointer to this root, so the root is disposed of after it. It is null
    // if waking stopped before making it.
    if (_mapController) _mapController->Dispose();
    _isInitialized = false;
}

void BaseMapIniter::OnApplicationFocus(bool hasFocus) {
    if (!_isInitialized) return;
    if (hasFocus) {
        _analytics->LogSessionStartCommonEvent("map");
        Container& container = DIContainerShell::Container();
        if (container.Resolve<ActionableHandlerContainer>()->IsHandlerExist())
            container.Resolve<OffersTriggerService>()->CheckTrigger(OfferTriggerType::MapLoading);
        return;
    }
    const WindowsController* windows = WindowsController::Current();
    // The session ends under the name of the top window, or under "map" when none is open or there
    // is no windows controller.
    _analytics->LogSessionEndCommonEvent(windows && windows->IsAnyWindowOpened() ? windows->GetTopWindowName()
                                                                                 : "map");
}

void BaseMapAfterWelcomeIniter::OnStart() {
    Log().Info("OnStart");
    BaseMapIniter::OnStart();
    // The base start only launches the flow's task, so this doesn't wait for the store or for the
    // flow to finish.
    _notifications->CheckAndClearNotifications();
}

} // namespace Tallow
