/*
 * Carries a worker through a hire, with a badge that counts it down and remarks when it is over.
 * Activate takes a timer from the provider, and SetToWork lets him speak before StartTimer. The
 * timer reports back through OnTimerStart, OnTimerTick and OnTimerExpired, which keep _active and
 * _timeLeft up to date. The view's OnShow and OnTimerStart both lead to ShowTimer, so the badge
 * appears whichever comes last. After Dispose the view is gone, which is why so many methods test
 * workerView.
 */
#include "town/workers/BaseWorker.h"

#include "framework/events/EventsBus.h"
#include "framework/timers/TimerViews.h"
#include "platform/core/Random.h"
#include "town/dialogues/DialoguesController.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/dialogues/ShowDialogueQueueCommand.h"
#include "town/map/MapController.h"
#include "town/map/buildings/BuildingSoundPlayer.h"
#include "town/workers/WorkerTables.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

/// One of a worker's idle remarks. It waits for a quiet moment, and takes back no line but its own.
class WaitingDialogueRepeatingAction : public IRepeatingAction {
public:
    void SetData(BaseWorker* worker) { _worker = worker; }

    // A remark that comes at a bad moment is dropped, not kept for later.
    void Start() override {
        if (_worker && _worker->workerView && _worker->workerView->IsVisible() && BaseWorker::MaySpeak())
            _remark.Run(Remark());
    }
    void Stop() override {
        if (!_remark.IsEmpty() && _isOwnLine) EventsBus::Publish(HideDialogueEvent{true});
        _remark.Clear();
    }

private:
    Task<> Remark() {
        const auto lines = WorkerTextsContainer::GetWaitingTexts(_worker->workerInfo.GetKey());
        // The pick below needs at least one line; a worker without texts stays silent.
        if (lines.empty()) co_return;
        DialogueData line = lines[size_t(Random::Looks().Next(int(lines.size())))];
        line.Position = _worker->workerView->TooltipPosition();
        // This must listen before the line is shown. The event of his own line sets _isOwnLine,
        // and a later one with other Data takes it back, so that Stop doesn't hide somebody else's
        // words.
        const Subscription others = EventsBus::Listen<DialogueEvent>(
            [&](const DialogueEvent& event) { _isOwnLine = event.Data.Data == line.Data; });
        co_await IShowDialogueCommand::ExecuteAwaitable(line);
    }

    Handle<BaseWorker> _worker;
    bool _isOwnLine = false;
    TaskScope _remark;
};

BaseWorker::BaseWorker(const Tallow::WorkerInfo& info, BaseWorkerView& view)
    : workerInfo(info), workerView(&view) {
    _showings = view.OnShow.Subscribe([this] { ShowTimer(); });
    _clicks = view.Clicked.Subscribe([this] {
        OnClick();
        InTown<BuildingSoundPlayer>()->PlayForWorker(workerInfo);
    });
}

// A missing town, dialogues controller or windows controller counts as a no.
bool BaseWorker::MaySpeak() {
    const Handle<MapController> town = DIContainerShell::GetMainController<MapController>();
    const auto* dialogues = town ? town->GetControllerByBaseType<DialoguesController>() : nullptr;
    const WindowsController* windows = WindowsController::Current();
    return dialogues && dialogues->LevelEventsDone && !dialogues->IsDialogueShowing() && windows &&
           !windows->IsAnyWindowOpened();
}

template <class Model>
void BaseWorker::CloseWindow() {
    // The loop goes over a copy of the list, because closing a window can change the controller's
    // own.
    const WindowsController* current = WindowsController::Current();
    const auto windows = current ? current->Windows() : std::vector<WindowsController::Model>();
    for (const auto& window : windows)
        if (window->Is<Model>() && !window->IsBuildMode()) InTown<ICloseWindowCommand>()->Execute(*window);
}
// The template's body stands in this file, so each kind of window that other files close has to be
// instantiated here.
template void BaseWorker::CloseWindow<SupportWorkerWindowModel>();
template void BaseWorker::CloseWindow<BonusGeneratorWindowModel>();

void BaseWorker::Init() {
    timer = Timers->GetTimer(workerInfo, *this);
    StartTimer();
}

void BaseWorker::StartTimer() {
    if (timer) timer->Start();
}

void BaseWorker::Activate(std::shared_ptr<NormalizedWorkerTimerProvider> provider,
                          Delegate<void()> callback) {
    // He counts as active from here on, before the timer runs; IsStarting tells this time of first
    // words from the work itself.
    _active = true;
    timer = provider->Get(*this);
    leisure.Clear();
    StopRepeatingTexts();
    if (workerView) _starting.Run(SetToWork(std::move(callback)));
}

Task<> BaseWorker::SetToWork(Delegate<void()> callback) {
    // The pause counts as well: after 4 seconds of speech OnSettingToWork is given about 4.3.
    const double hired = Clock::Time();
    // Taps stay locked until OnTimerStart or OnTimerExpired lets them in again.
    workerView->ClickIsLocked = true;
    co_await Seconds(0.3); // for the window to go, and him to be back in sight
    try {
        ShowDialogueQueueCommand speech;
        co_await speech.FocusAndShowDialogueQueueAwaitable(
            workerView->TooltipPosition(), WorkerTextsContainer::GetStartWorkingTexts(workerInfo.GetKey()));
    } catch (const NotFoundError&) { // he works without a word, then
        ReportError(std::current_exception(), "A worker's first words");
    }
    // This comes before StartTimer because an override may put another timer in place, as
    // BonusGeneratorWorker does.
    OnSettingToWork(Clock::Time() - hired);
    StartTimer();
    callback();
}

void BaseWorker::OnTimerStart(float timeLeft) {
    _active = true;
    _timeLeft = timeLeft;
    if (!workerView) return;
    workerView->ClickIsLocked = false;
    if (CanStartAnimations()) workerView->SetActivated(true);
    ShowTimer();
}

void BaseWorker::OnTimerTick(float timeLeft) {
    _timeLeft = timeLeft;
    if (timerView) timerView->UpdateTimer(timeLeft);
}

void BaseWorker::OnTimerExpired() {
    // The stored hire goes here, so an override that needs its end time must read it before it
    // calls this method.
    Timers->RemoveTimerData(workerInfo);
    _active = false;
    _timeLeft.reset();
    if (timerView) {
        timerView->StopTimer();
        timerView->Hide();
    }
    if (!workerView) return;
    workerView->ClickIsLocked = false;
    workerView->SetActivated(false);
}

void BaseWorker::ShowTimer() {
    // _timeLeft is empty before the start and after the end, and an eternal timer has nothing to
    // count down.
    if (!_timeLeft || !timer || timer->Eternal() || !workerView || !workerView->IsVisible()) return;
    if (!timerView)
        timerView = &TimerViewFactory().Build<WorkerTimerView>(TimerRoot()); // a new stage needs a new one
    timerView->StartTimer(*_timeLeft);
    timerView->Show(*workerView);
}

void BaseWorker::Show() {
    if (workerView) workerView->Reveal();
}

void BaseWorker::ShowForTheFirstTime() {
    if (workerView) workerView->ShowForTheFirstTime();
}

void BaseWorker::Hide() {
    if (workerView) workerView->Hide();
}

void BaseWorker::StartRepeatingTexts() {
    constexpr float Period = 15;
    // A repeater that is already there keeps its rhythm.
    if (_repeater || !workerView) return;
    _repeater = RepeaterFactory().Build<WaitingDialogueRepeatingAction>(this, Period);
    _repeater->Start();
}

void BaseWorker::StopRepeatingTexts() {
    // The member is emptied before Stop runs, so whatever Stop sets off already finds no repeater.
    if (_repeater) std::exchange(_repeater, nullptr)->Stop();
}

// The tasks end first, because they use workerView after their pauses without testing it again.
// _active is left as it is, so Active() can still be asked afterwards.
void BaseWorker::Dispose() {
    _starting.Clear();
    leisure.Clear();
    _clicks.End();
    _showings.End();
    _repeater = nullptr;
    timer = nullptr;
    workerView = nullptr;
}

} // namespace Tallow
