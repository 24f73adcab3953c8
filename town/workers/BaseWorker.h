#pragma once
#include "data/town/WorkersContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/Repeaters.h"
#include "town/workers/WorkerTimersController.h"
#include "town/workers/views/WorkerBadges.h"
#include "town/workers/views/WorkerViews.h"

namespace Tallow {

/// A worker's hours: he is active from his hire until his timer runs out, which it also does while the game
/// is closed. Between hires he makes a remark now and then. After the town's end he only tells whether he was
/// at work.
class BaseWorker : public IWorker, public ITimerDependent<float>, public IDependent, public Trackable {
public:
    BaseWorker(const Tallow::WorkerInfo& info, BaseWorkerView& view);

    bool Active() const final { return _active; }
    const Tallow::WorkerInfo& WorkerInfo() const final { return workerInfo; }
    BaseWorkerView* WorkerView() const final { return workerView.Get(); }
    /// He is hired, and still saying so.
    bool IsStarting() const { return !_starting.IsEmpty(); }

    /// Takes up the stored hire.
    void Init() override;
    void StartTimer() final;
    /// The timer is stored at once, and runs after his first words.
    void Activate(std::shared_ptr<NormalizedWorkerTimerProvider> provider, Delegate<void()> callback) final;
    void Show() override;
    void ShowForTheFirstTime() override;
    void Hide() final;
    void Dispose() override;

protected:
    /// The town's services are fetched when they are needed, so that he doesn't keep them beyond its end.
    template <class Service>
    static Reference<Service> InTown() {
        return DIContainerShell::Container().Resolve<Service>();
    }
    /// The level events are over, and neither a line nor a window is on the screen.
    static bool MaySpeak();
    /// Also one that lies under the bank: what it offers is over.
    template <class Model>
    static void CloseWindow();

    void OnTimerStart(float timeLeft) override;
    void OnTimerTick(float timeLeft) final;
    void OnTimerExpired() override;

    /// His first words are over, after so many seconds of play, and the timer is about to start.
    virtual void OnSettingToWork(double words) {}
    virtual bool CanStartAnimations() const { return true; }
    virtual SceneObject& TimerRoot() const = 0;
    void ShowTimer();
    void StartRepeatingTexts();

    Dependency<WorkerTimersController> Timers{this};
    Dependency<UserDataContainer> UserData{this};
    const Tallow::WorkerInfo workerInfo;
    Handle<BaseWorkerView> workerView;
    std::unique_ptr<BaseTimerModel> timer;
    Handle<WorkerTimerView> timerView;
    /// What he does beside his work; a hire ends it.
    TaskScope leisure;

private:
    friend class WaitingDialogueRepeatingAction;

    Task<> SetToWork(Delegate<void()> callback);
    void StopRepeatingTexts();

    bool _active = false;
    std::optional<float> _timeLeft; // while the timer runs
    std::unique_ptr<CoroutineRepeater> _repeater;
    Subscription _clicks, _showings;
    TaskScope _starting;
};

} // namespace Tallow
