#pragma once
#include "town/workers/BaseWorker.h"
#include "town/workers/views/WorkerViews.h"

namespace Tallow {

/// The worker of a support building. While he is hired, the levels of the building that he serves pay more.
class SupportWorker : public BaseWorker {
public:
    using BaseWorker::BaseWorker;

    /// The key of what he says when his shift is over.
    static std::string FinishedKey(const Tallow::WorkerInfo& info) { return info.GetKey() + "_finished_key"; }

    void Init() override;
    void OnClick() override;
    /// He stays for good: a timer that runs gives way to one without an end.
    void HideTimer();

protected:
    void OnTimerExpired() override;
    void OnSettingToWork(double) override;
    SceneObject& TimerRoot() const override;
    /// He still has a way to go before he rests.
    virtual bool IsOnHisWay() const { return false; }

private:
    /// Makes up for an introduction that was cut short.
    void ActivateOpenedWorker();
    Task<> SayFarewell();
};

/// One who walks between his own building and the one that he serves.
class WalkingSupportWorker : public SupportWorker {
public:
    WalkingSupportWorker(const Tallow::WorkerInfo& info, WalkingWorkerView& view);

    void RestartWalking();
    /// Back to where his way begins.
    void ForceStop();

private:
    bool CanStartAnimations() const override;
    bool IsOnHisWay() const override { return _walkingView && _walkingView->Walking(); }

    Handle<WalkingWorkerView> _walkingView;
};

} // namespace Tallow
