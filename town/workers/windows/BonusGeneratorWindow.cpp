/*
 * Offers a bonus generator for one bonus, for good, or as a first gift. The model's Init turns the
 * opener's data, the price table and the player's progress into viewData, and the view's OnShow
 * derives the buttons and the old price from it. The hiring methods share one order: Sell takes
 * the payment, logs and hides the window, then the worker is activated, then synchronization
 * starts. They still read viewData after the window has hidden, so hiding must leave it intact.
 */
#include "town/workers/windows/BonusGeneratorWindow.h"

#include "framework/localization/LocalizationContainer.h"
#include "town/windows/buildings/BuildingPicture.h"
#include "town/workers/WorkerTables.h"
#include "town/workers/bonuses/BonusesGenerator.h"

namespace Tallow {

REGISTER_COMPONENT(BonusGeneratorWindowView);

void BonusGeneratorWindowView::OnShow() {
    BaseWindowView::OnShow();
    // Hiring is on sale only for a worker of this level who is no gift and isn't hired for good
    // yet; in the other cases OK stands in for the hire buttons.
    const bool sells =
        IsOfThisLevel(viewData.WorkerInfo) && !viewData.Free && viewData.EternalHireData.Active;
    Page page = PageOf(viewData);
    page.ShowsOk = !sells;
    page.ShowsArrow = viewData.Free;
    ShowPage(page);
    ShowTerms(viewData, sells);
    if (sells && viewData.OfferData.Sale)
        ShowOldPrice(viewData.WorkerInfo.ForBuilding, viewData.OfferData.OldPrice, false);
    _bonusImage->SetSprite(viewData.BonusSprite);
}

void BonusGeneratorWindowView::Leave() {
    // The step holds its own copy of the callback, so it doesn't depend on viewData once the
    // window has hidden. On a sale LeaveSale receives the step instead of it running at once.
    const auto leave = [this, closed = viewData.CloseCallback] {
        HideClick_Handler();
        closed();
    };
    viewData.OfferData.Sale ? LeaveSale(leave) : leave();
}

bool BonusGeneratorWindowView::Sell(int price, bool forEver) {
    const std::string key = viewData.WorkerInfo.GetKey();
    // A failed payment returns before anything is counted, logged or hidden, and the callers then
    // activate nobody.
    if (!PayHire(viewData.WorkerInfo, "worker", price, forEver)) return false;
    if (viewData.OfferData.Active)
        Analytics->LogSituationalPurchaseEvent("bonus", key, viewData.OfferData.Sale);
    Counters().SetActivateGeneratorsCount(Counters().ActivateGeneratorsCount() + 1);
    // Free is tested before forEver because the gift arrives as Sell(0, true): it is logged as
    // "free", not "permanent".
    Analytics->LogBonusGeneratorActivate(key, viewData.OfferData.Active ? "offer" : "map",
                                         viewData.Free ? "free"
                                         : forEver     ? "permanent"
                                                       : "temp");
    HideClick_Handler();
    return true;
}

void BonusGeneratorWindowView::HireForTime() {
    if (!Sell(viewData.TemporalHireData.Price, false)) return;
    Workers->ActivateWorker(viewData.WorkerInfo, false, viewData.HireCallback);
    Synchronization->StartSynchronization();
}

void BonusGeneratorWindowView::HireForEver() {
    if (!Sell(viewData.EternalHireData.Price, true)) return;
    Workers->ActivateWorkerEternally(viewData.WorkerInfo, false, viewData.HireCallback);
    Synchronization->StartSynchronization();
}

void BonusGeneratorWindowView::ActivateForTheFirstTime() {
    if (!Sell(0, true)) return;
    Workers->ActivateWorkerForTheFirstTime(viewData.WorkerInfo, viewData.HireCallback);
    Synchronization->StartSynchronization();
}

void BonusGeneratorWindowModel::Init() {
    using enum BonusGeneratorOfferState;
    BaseWindowModelWithData::Init();
    const WorkerInfo& worker = modelData.WorkerInfo;
    // Text keys begin with the building's lowercased name: Gardenbed would give
    // "gardenbed_bonusgenerator_hire_text".
    const std::string building = ToLower(EnumName(worker.ForBuilding));
    const auto text = [&](const char* name) {
        return LocalizationExtensions::Localize(building + "_bonusgenerator_" + name);
    };
    const WorkerPrice price = WorkerPricesContainer::GetPrice(worker.GetKey());
    const bool isEternal = UserData->workersData.IsWorkerEternal(worker.GetId());
    const bool hasOneWaiting = UserData->bonusesData.GetGeneratorsCount(worker.ForBuilding) > 0;
    const bool isFree =
        UserData->workersData.IsWorkerFirstUse(worker.GetId()) && !modelData.WorkerActive && !hasOneWaiting;
    // A gift cancels the offer, so neither a sale price nor the offer's timer can appear beside
    // it.
    const auto offer = isFree ? None : modelData.OfferState;
    const bool isSale = offer == ActiveSale || offer == NonActiveSale;

    viewData.Title = text("worker_name_key");
    viewData.DescriptionText = text("worker_description_key");
    viewData.OkButtonText = isFree && modelData.OkButtonText.empty() ? text("first_hire_text")
                                                                     : HelperOkText(modelData.OkButtonText);
    viewData.TemporalHireData = {!modelData.WorkerActive,
                                 Format(text("hire_text"), WorkerTimersController::GetLength(worker) / 3600),
                                 price.TemporalPrice};
    // During a sale the offer's price replaces the usual one, which goes to OfferData as the old
    // price: with 500 usual and 300 offered, the button asks 300 and OldPrice holds 500.
    viewData.EternalHireData = {!isEternal, text("iternal_hire_text"),
                                isSale ? modelData.OfferPrice : price.IternalPrice};
    viewData.BannerSprite = BuildingPicture(worker.ForBuilding);
    viewData.BonusSprite = BonusSpriteGetter::Get(worker.ForBuilding);
    viewData.WorkerInfo = worker;
    viewData.TimerData = Timers->GetTimerData(worker);
    viewData.OfferData = {offer != None, isSale, price.IternalPrice};
    // An offer takes over the timer: it shows only in the two active states, even if the worker is
    // busy. Without an offer it shows for one who is at work or hired for good.
    viewData.ShowTimer =
        offer != None ? offer == ActiveOne || offer == ActiveSale : modelData.WorkerActive || isEternal;
    viewData.CloseButtonDisabled = modelData.CloseButtonDisabled;
    viewData.Free = isFree;
    viewData.HireCallback = modelData.HireCallback;
    viewData.CloseCallback = modelData.CloseCallback;
}

void BonusGeneratorWindowModel::Hide() {
    BaseWindowModelWithData::Hide();
    modelData.OnHide();
}

} // namespace Tallow
