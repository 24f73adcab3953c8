/*
 * Turns a finished hire into a bonus, holds it up in a bubble and hands it over on a tap.
 * OnTimerExpired adds the bonus and shows it; OnClick then runs HandOver, or ShowWindow when there
 * is nothing to take. Both run in _answers, one at a time. A permanent worker is activated again
 * during the handover, while for the others the window follows it.
 */
#include "town/workers/BonusGeneratorWorker.h"

#include "analytics/events/AmplitudeEventsProvider.h"
#include "framework/events/EventsBus.h"
#include "town/events/LevelEventsQueueController.h"
#include "town/workers/WorkersController.h"
#include "town/workers/bonuses/BonusesGenerator.h"
#include "town/workers/bonuses/GeneratedBonusesPickUper.h"
#include "town/workers/windows/WorkerWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

BonusGeneratorWorker::BonusGeneratorWorker(const Tallow::WorkerInfo& info, BonusGeneratorWorkerView& view)
    : BaseWorker(info, view), _view(&view) {
    _levelEvents = EventsBus::Listen<TryShowWindowEvent>([this] { _takesTaps = true; });
}

bool BonusGeneratorWorker::HasBonus() const {
    return InTown<BonusesGenerator>()->Get(workerInfo.ForBuilding) > 0;
}

void BonusGeneratorWorker::Show() {
    BaseWorker::Show();
    ShowBonusView();
}

void BonusGeneratorWorker::ShowForTheFirstTime() {
    _takesTaps = true;
    BaseWorker::ShowForTheFirstTime();
    ShowBonusView();
}

void BonusGeneratorWorker::ShowBonusView() {
    // Without a bonus no bubble is built, and one that is still there is used again.
    if (!workerView || !HasBonus()) return;
    if (!_bubble)
        _bubble = &GeneratedBonusViewFactory::Build(_view->BonusViewRoot(),
                                                    BonusSpriteGetter::Get(workerInfo.ForBuilding));
    _bubble->Show(*_view, UserData->workersData.IsWorkerFirstUse(workerInfo.GetId()));
}

void BonusGeneratorWorker::OnTimerExpired() {
    // The end time has to be read before the base method removes the timer's data. The save waits
    // until both are done.
    InTown<BonusesGenerator>()->Add(workerInfo.ForBuilding, Timers->GetEntTime(workerInfo), 1);
    BaseWorker::OnTimerExpired();
    UserData->SaveData(UserDataContainer::OnlyChanged);
    ShowBonusView();
    CloseWindow<BonusGeneratorWindowModel>();
}

void BonusGeneratorWorker::OnClick() {
    // A tap is dropped while the answer to an earlier one still runs, so a bonus can't be handed
    // over twice.
    if (!_takesTaps || !_answers.IsEmpty()) return;
    _answers.Run(HasBonus() && _bubble ? HandOver() : ShowWindow());
}

Task<> BonusGeneratorWorker::HandOver() {
    const BuildingType building = workerInfo.ForBuilding;
    const bool isPermanent = UserData->workersData.IsWorkerEternal(workerInfo.GetId());
    _isBusy = !isPermanent;
    // This resets the flag when the coroutine goes, whether it finishes, fails or is cleared by
    // Dispose.
    const Subscription busy([this] { _isBusy = false; });

    // The bonus is taken and saved before the first wait, so a town that closes during the flight
    // of the picture doesn't undo it.
    InTown<BonusesGenerator>()->PickUpBonuses(building);
    UserData->workersData.AddWorkerUsed(workerInfo.GetId());
    if (isPermanent) InTown<WorkersController>()->ActivateWorker(workerInfo, false);
    UserData->SaveData(UserDataContainer::OnlyChanged);
    // Remarks belong to the time between hires, so a worker who is active again gets none.
    if (!Active()) StartRepeatingTexts();

    _bubble->Hide();
    const auto pickUper = InTown<GeneratedBonusesPickUper>();
    co_await pickUper->PickUpAsync(_bubble->BonusImageTransform(), BonusSpriteGetter::Get(building),
                                   building);
    InTown<AmplitudeEventsProvider>()->BonusCollected(EnumName(BonusSpriteGetter::BonusOf(building)));
    // Waiting for the window here, not just opening it, keeps IsBusy true until it has closed.
    if (!isPermanent) co_await ShowWindow();
}

Task<> BonusGeneratorWorker::ShowWindow() {
    // The player may have turned to another worker while he was handed a bonus.
    if (WindowsController::IsOpened<BonusGeneratorWindowModel>()) co_return;
    InTown<AmplitudeEventsProvider>()->LogBonusGeneratorPopupShow(workerInfo.GetKey(), "map");
    const BonusGeneratorWindowModelData data{.WorkerInfo = workerInfo, .WorkerActive = Active()};
    co_await InTown<IOpenWindowCommand>()->ExecuteAndWaitClosed<BonusGeneratorWindowModel>(data);
}

void BonusGeneratorWorker::Dispose() {
    // A running answer uses the view and the bubble, so it ends before the base lets go of the
    // view.
    _answers.Clear();
    _levelEvents.End();
    BaseWorker::Dispose();
}

} // namespace Tallow
