/*
 * Presents a support worker for hire, or announces his building in build mode. The model's Init
 * fills the common fields, then lets FillTerms or FillAnnouncement complete them, and the view
 * shows the result. Paid hires and gifts take the same path: pay, log, activate, synchronize, then
 * Finish, which calls the opener back and closes. FreeWorkers links the two halves, since the
 * model reads trials from it and the view ends them there.
 */
#include "town/workers/windows/SupportWorkerWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "town/windows/buildings/BuildingPicture.h"
#include "town/workers/WorkerTables.h"

namespace Tallow {

REGISTER_COMPONENT(SupportWorkerWindowView);

void SupportWorkerWindowView::OnShow() {
    BaseWindowView::OnShow();
    const bool sells =
        !viewData.BuildMode && IsOfThisLevel(viewData.WorkerInfo) && viewData.EternalHireData.Active;
    // A gift needs a button that can still take it: the permanent one if sells holds, or OK if
    // OkHires does. A trial worker who is already at work has neither, so no gift is shown.
    const bool isGift = viewData.Free && !viewData.BuildMode && (sells || viewData.OkHires);
    Page page = PageOf(viewData);
    // The extra line appears only when both hires are offered at a price and GoOn returns false
    // for the building.
    if (sells && !viewData.Free && viewData.TemporalHireData.Active &&
        !Levels->GoOn(viewData.WorkerInfo.ForBuilding))
        page.Description += "\n" + LocalizationExtensions::Localize("hire_this_level_key");
    page.ShowsOk = !sells;
    page.ShowsArrow = isGift;
    page.ShowsWallet = !viewData.BuildMode;
    ShowPage(page);
    ShowTerms(viewData, sells);
    if (isGift) ShowOldPrice(viewData.WorkerInfo.ForBuilding, viewData.OfferData.OldPrice, true);
    _confettiRoot->SetActive(viewData.BuildMode);
}

void SupportWorkerWindowView::OnHide() {
    BaseWorkerWindowView::OnHide();
    _confettiRoot->SetActive(false);
}

void SupportWorkerWindowView::HireForTime() {
    // When payment fails the window stays unfinished and HireCallback is kept. Finish comes last
    // so that the opener hears of the hire when the worker is already active.
    if (!PayHire(viewData.WorkerInfo, "support", viewData.TemporalHireData.Price, false)) return;
    LogActivateEvent("temp");
    Workers->ActivateWorker(viewData.WorkerInfo, viewData.IsGameSession);
    Synchronization->StartSynchronization();
    Finish();
}

void SupportWorkerWindowView::HireForEver() {
    if (!PayHire(viewData.WorkerInfo, "support", viewData.EternalHireData.Price, true)) return;
    Counters().SetActivateX2Count(Counters().ActivateX2Count() + 1);
    LogActivateEvent("permanently");
    // FillTerms takes anyone listed here for a worker on trial. If the Gardenbed one stayed
    // listed, he would be offered for good at 0 again, even though he is already hired.
    FreeWorkers->Remove(viewData.WorkerInfo.GetId());
    Workers->ActivateWorkerEternally(viewData.WorkerInfo, viewData.IsGameSession);
    Synchronization->StartSynchronization();
    Finish();
}

void SupportWorkerWindowView::LogActivateEvent(const char* type) {
    // A gift is logged as "free" whichever hire delivered it.
    Analytics->LogX2ActivateEvent(viewData.WorkerInfo.GetKey(), viewData.Source,
                                  viewData.Free ? "free" : type);
}

void SupportWorkerWindowView::Finish() {
    // The callback is taken out of viewData before it runs, so a second call of Finish can't run
    // it again. OK without a hire comes through here too.
    std::exchange(viewData.HireCallback, {})();
    CloseWindowCommand->Execute(ExitType() == ExitType::DelegatedJob);
}

void SupportWorkerWindowModel::Init() {
    using LocalizationExtensions::Localize;
    BaseWindowModelWithData::Init();
    const BuildingType own =
        Buildings->GetSupportBuildingDataForBuilding(modelData.WorkerInfo.ForBuilding)->Type;
    // The opener may show another building than the worker's own. That changes the description and
    // the picture, while the title stays with his own.
    const BuildingType shown = modelData.BuildingType == BuildingType::None ? own : modelData.BuildingType;
    viewData.Title = Localize(EnumName(own) + "_carrier_title_key");
    viewData.DescriptionText = Localize(EnumName(shown) + "_support_worker_key");
    viewData.OkButtonText = HelperOkText(modelData.OkButtonText);
    viewData.BannerSprite = BuildingPicture(shown);
    viewData.WorkerInfo = modelData.WorkerInfo;
    viewData.CloseButtonDisabled = modelData.CloseButtonDisabled;
    viewData.HireCallback = modelData.HireCallback;
    viewData.Source = modelData.Source;
    viewData.IsGameSession = modelData.IsGameSession;
    viewData.BuildMode = modelData.BuildMode;
    // This has to follow the common texts: FillTerms appends to the description, and
    // FillAnnouncement replaces both title and description.
    modelData.BuildMode ? FillAnnouncement(ToLower(EnumName(own))) : FillTerms();
    Analytics->LogX2PopupShow(modelData.WorkerInfo.GetKey(), modelData.Source);
}

void SupportWorkerWindowModel::FillAnnouncement(const std::string& building) {
    using LocalizationExtensions::Localize;
    // The title comes first because the upgrade text is formatted with it.
    viewData.Title = Localize(building + "_title_key");
    viewData.DescriptionText = modelData.IsUpdate
                                   ? Format(Localize("upgrade_additional_building"), viewData.Title)
                                   : Localize(Format("build_{0}", building));
}

void SupportWorkerWindowModel::FillTerms() {
    using LocalizationExtensions::Localize;
    const WorkerInfo& worker = modelData.WorkerInfo;
    const bool isOnTrial = FreeWorkers->Contains(worker.GetId());
    const bool isEternal = UserData->workersData.IsWorkerEternal(worker.GetId());
    const bool isActive = Workers->GetWorkerState(worker) == SupportState::Activated;
    const bool isFirst = worker.ForBuilding == BuildingType::Gardenbed; // he is given for good
    const bool isFree = isOnTrial || (isFirst && !isEternal);

    const WorkerPrice price = WorkerPricesContainer::GetPrice(worker.GetKey());
    // Rounds to the nearest hour, halves up: 5400 seconds are 1.5 hours and show as 2.
    const int hours = int(std::lround(WorkerTimersController::GetLength(worker) / 3600.0));
    if (isOnTrial && !isFirst) viewData.DescriptionText += "\n" + Localize("trial_hire_key");
    // Gardenbed's worker has no temporary hire; the others lose it while they are active or once
    // they are hired for good.
    viewData.TemporalHireData = {!isFirst && !isActive && !isEternal,
                                 Format(Localize("hire_support_for_time_key"), hours),
                                 isFree ? 0 : price.TemporalPrice};
    // On trial only Gardenbed's worker can be hired for good. Another one on trial and not yet
    // active gets a temporary hire at 0 and no permanent one, so OkHires becomes true and OK takes
    // the gift.
    viewData.EternalHireData = {isOnTrial ? isFirst : !isEternal, Localize("hire_support_for_ever_key"),
                                isFree ? 0 : price.IternalPrice};
    viewData.Free = isFree;
    viewData.OkHires = isFree && viewData.TemporalHireData.Active;
    // The old price matches the kind of hire that is given away: permanent for Gardenbed,
    // temporary for the others.
    viewData.OfferData.OldPrice = isFirst ? price.IternalPrice : price.TemporalPrice;
    viewData.TimerData = Timers->GetTimerData(worker);
    viewData.ShowTimer = isActive && !isOnTrial && !isEternal;
}

void SupportWorkerWindowModel::Hide() {
    BaseWindowModelWithData::Hide();
    modelData.OnHide();
}

void SupportWorkerWindowModel::PlayOpenWindowAudioClip() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(
        modelData.BuildMode ? AudioClipNames::UpdateBuildingWindowAppear : AudioClipNames::WindowAppear);
}

} // namespace Tallow
