/*
 * Shows a taken bonus on its flight, and has a command that makes one and takes it in a single
 * step. The accounts and the show are kept apart: AddAndPickUpBonus changes the saved data through
 * BonusesGenerator, and PickUpAsync then handles the views, changing no count of bonuses.
 */
#include "town/workers/bonuses/GeneratedBonusesPickUper.h"

#include "data/town/WorkersContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "toolkit/flights/PickUpers.h"
#include "town/awards/screens/BonusAwardScreenView.h"
#include "town/windows/system/EnableNotificationWindow.h"
#include "town/workers/bonuses/BonusesGenerator.h"
#include "town/workers/views/WorkerViews.h"

namespace Tallow {

Task<> GeneratedBonusesPickUper::PickUpAsync(SceneObject& from, std::shared_ptr<const Sprite> sprite,
                                             BuildingType building) {
    const Handle<ImagePickUpItemView> item = &Items->Get(TooltipRoot->Root(), std::move(sprite));
    const Handle<BonusAwardScreenView> screen = &Screens->Build<BonusAwardScreenView>();
    screen->Initialize(int(BonusSpriteGetter::BonusOf(building)));
    item->Show();
    GeneratedBonusPickUper flight(from, PlayButton->Object().Position(), 1,
                                  {&item->Object(), &screen->BonusRoot(), 1.5f});

    const Task<> showing = screen->ShowAsync();
    co_await flight.FirstPickUpStageAwaitable();
    // The screen may have gone during the wait, so its handle is tested again. Without it there is
    // no tap to wait for, and the flight goes on to its end. The item is tested below for the same
    // reason.
    if (screen) {
        screen->OnBonusMovedToRoot();
        co_await screen->WaitHideCall();
    }
    co_await flight.PickUpAwaitable();
    if (item) item->Dipose();
    co_await ShowEnableNotificationWindow(*Notifications, *OpenWindowCommand);
}

void AddAndPickUpBonus::Execute() {
    Container& services = DIContainerShell::Container();
    const auto bank = services.Resolve<BonusesGenerator>();
    // The bonus must be added before the pickup, which returns at once when nothing waits.
    bank->Add(Data, ServerTime::In(1), 1);
    bank->PickUpBonuses(Data);

    const WorkerInfo slot{Data, WorkerType::BonusGenerator};
    const auto worker = services.Resolve<WorkersContainer>()->GetWorker(slot);
    // No worker, no view and a view of another kind all give null here, so one error covers the
    // three cases.
    auto* view = worker ? dynamic_cast<BonusGeneratorWorkerView*>(worker->WorkerView()) : nullptr;
    if (!view) throw NotFoundError(Format("There is no worker view for this worker: {0}!", slot.GetKey()));
    // Execute is no coroutine and can't await the flight, so it hands it to the tasks of the view
    // that the bonus starts from.
    view->Tasks().Run(services.Resolve<GeneratedBonusesPickUper>()->PickUpAsync(
        view->BonusViewRoot(), BonusSpriteGetter::Get(Data), Data));
}

} // namespace Tallow
