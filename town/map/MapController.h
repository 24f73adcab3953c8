#pragma once
#include "data/IDataSynchronizationService.h"
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Bubbles up the tree of controllers when a dialogue has hidden.
struct HideDialogEvent : IEvent {
    explicit HideDialogEvent(bool isImmediately = false) : IsImmediately(isImmediately) {}
    bool IsImmediately;
};

/// The root of the town's controllers. One of them that fails to start is reported, and the others start.
/// When the connection comes back, it sends what the server has missed.
class MapController : public BaseController {
public:
    /// For those who wait for a dialogue; tells whether that was cut short.
    Event<bool> OnDialogHidden;

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _connection.End(); }
    void OnDispose() override {}
    void StartChild(BaseController& child) override;
    bool HandleEvent(const IEvent& event) override;
    void OnConnectionChanged(bool isOn);

    Dependency<IDataSynchronizationService> Synchronization{this};
    Subscription _connection;
    bool _internetConnectionOn = false;
};

} // namespace Tallow
