#pragma once
#include "town/workers/BaseWorker.h"
#include "town/workers/views/WorkerBadges.h"
#include "town/workers/views/WorkerViews.h"

namespace Tallow {

/// A worker who makes one bonus of his building in each hire, and holds it up until the player takes it. One
/// who is hired for good then begins the next.
class BonusGeneratorWorker : public BaseWorker {
public:
    BonusGeneratorWorker(const Tallow::WorkerInfo& info, BonusGeneratorWorkerView& view);

    /// From the tap on his bonus until the window that follows it has closed.
    bool IsBusy() const { return _isBusy; }

    void OnClick() override;
    void Show() override;
    void ShowForTheFirstTime() override;
    void Dispose() override;

private:
    void OnTimerExpired() override;
    /// His hours begin after his words; but a device that sleeps through these sleeps through his hours.
    void OnSettingToWork(double words) override { timer = Timers->Postpone(workerInfo, words, *this); }
    SceneObject& TimerRoot() const override { return _view->TimerRoot(); }

    bool HasBonus() const;
    void ShowBonusView();
    Task<> HandOver();
    Task<> ShowWindow();

    Handle<BonusGeneratorWorkerView> _view;
    Handle<GeneratedBonusByWorkerView> _bubble;
    bool _takesTaps = false; // after the level events, or in his own introduction
    bool _isBusy = false;
    Subscription _levelEvents;
    TaskScope _answers;
};

} // namespace Tallow
