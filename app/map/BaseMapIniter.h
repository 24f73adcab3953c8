#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "analytics/notifications/NotificationController.h"
#include "app/map/MapFlow.h"
#include "data/economy/PaymentService.h"
#include "framework/scenes/ISceneIniter.h"
#include "toolkit/ShadersPreloader.h"
#include "ui/IMonetizationService.h"

namespace Tallow {

/// The logic of the town's scene: it has the flow build the town, opens the store, and starts the flow once
/// the town can be seen. For a store that doesn't answer it waits a second at most.
class BaseMapIniter : public ISceneIniter, public IDependent, public Trackable {
public:
    void OnAwake() override;
    void OnStart() override;
    void OnUpdate() override {}
    void OnDestroy() override;
    void OnApplicationFocus(bool hasFocus) override;
    BaseController* Controller() override { return _mapController.get(); }

private:
    void InitPayments();
    void PostInit(bool paymentServiceInitialized);
    Task<> StartFlow();

    Dependency<ShadersPreloader> _shaders{this};
    Dependency<AmplitudeEventsProvider> _analytics{this};
    Dependency<IPaymentService> _payments{this};
    Dependency<IMonetizationService> _monetization{this};

    std::shared_ptr<BaseController> _mapController;
    MapFlow _mapFlow;
    bool _isInitialized = false; // the store has answered, or is waited for no longer
    TaskScope _tasks;
};

/// The first visit of a run: the player is back, so what should call him back can go.
class BaseMapAfterWelcomeIniter : public BaseMapIniter {
public:
    void OnStart() override;

private:
    Dependency<NotificationController> _notifications{this};
};

/// For a developer who goes straight to the town.
class BaseMapAfterEntrypointIniter : public BaseMapIniter {};

} // namespace Tallow
