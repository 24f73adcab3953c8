#pragma once
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Bubbles up the tree of controllers when a dialogue has hidden.
struct HideDialogEvent : IEvent {
    explicit HideDialogEvent(bool isImmediately = false) : IsImmediately(isImmediately) {}
    bool IsImmediately;
};

/// The root of the town's controllers. One of them that fails to start is reported, and the others start.
class MapController : public BaseController {
public:
    /// For those who wait for a dialogue; tells whether that was cut short.
    Event<bool> OnDialogHidden;

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}
    void StartChild(BaseController& child) override;
    bool HandleEvent(const IEvent& event) override;
};

} // namespace Tallow
