/*
 * Starts the services for offers, triggers and the discount from one shared payment config, and
 * opens the bank or an offer's window in its place. Purchase results reach it on two paths: a
 * lasting subscription that completes the discount, and a short one that lives only while the bank
 * window is awaited. Initialize must come first, since the later methods read the config without
 * checking it.
 */
#include "economy/MonetizationService.h"

#include "data/config/DataHolder.h"
#include "economy/bank/BankItemViews.h"
#include "economy/bank/BankWindowData.h"
#include "framework/scenes/SceneLoader.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void MonetizationService::Initialize() {
    Log().Info("Initialize MonetizationService");
    _paymentConfig = DataHolder::Instance().TryGetData<PaymentConfig>();
    // Thrown before the services are set up or any event is listened to, so a missing config
    // leaves nothing half started.
    if (!_paymentConfig) throw NotFoundError("Payment config not found");
    Offers->Init(_paymentConfig);
    TriggerService->Init(*_paymentConfig);
    Discount->Initialize(_paymentConfig);
    _clicks = EventsBus::Listen<ClickBankItemEvent>(
        [this](const ClickBankItemEvent& click) { _askedInBank.insert(click.BundleId); });
    _purchases = Payments->OnPurchase.Subscribe(
        [this](bool success, const std::string& product, int package, const std::string&) {
            // The erase comes first and runs for failures too, so each answer uses up the mark its
            // click left. The lists are searched only when there was no such mark.
            const bool isOfBank = _askedInBank.erase(product) > 0 || IsSoldInBank(package);
            if (success && isOfBank) Discount->CompleteDiscount();
        });
}

bool MonetizationService::IsSoldInBank(int package) const {
    return std::ranges::count(_paymentConfig->DefaultBank, package) ||
           std::ranges::count(_paymentConfig->BigBankItems, package) ||
           std::ranges::count(_paymentConfig->FirstDiscountBankItems, package, &DiscountId::PackageId);
}

// The offer's window replaces the bank only when both offers are active and no level is running;
// the source is then not passed on.
void MonetizationService::ShowBankWindow(IOpenWindowCommand& open, std::string source) {
    const auto lastChance = Offers->GetActiveOfferById(OfferService::OneTimeStartBundleId);
    // The offers' windows need the HUD, which a level lacks.
    const bool isInLevel = SceneLoader::Instance()->CurrentSceneType == SceneType::Match3;
    if (lastChance && Offers->GetActiveOfferById(OfferService::StartBundleOfferId) && !isInLevel)
        _windows.Run(
            AsTask(Quietly(lastChance->ShowWindowAwaitableClose(open, "start_bundle_offer_window_header"))));
    else
        ShowBankWindowNew(open, std::move(source));
}

void MonetizationService::ShowBankWindowNew(IOpenWindowCommand& open, std::string source) {
    _windows.Run(AsTask(Quietly(ShowBankWindowAwaitable(open, std::move(source)))));
}

// The coroutine holds the command by reference, so the command must live until the wait is over.
Task<> MonetizationService::ShowBankWindowAwaitable(IOpenWindowCommand& open, std::string source) {
    if (WindowsController::IsOpened<BankWindowModel>()) co_return; // asked by the wallet above it
    Log().Info("call show bank window");
    // Must come before the discount is read for the window's data below, so that the window gets
    // the state after this check.
    Discount->CompleteIfTimeIsUp();
    std::vector<int> discounted;
    for (const DiscountId& item : _paymentConfig->FirstDiscountBankItems)
        discounted.push_back(item.PackageId);
    const BankWindowData bank{.Source = std::move(source),
                              .SmallItemsData = PackagesOf(_paymentConfig->DefaultBank),
                              .BigItemsData = PackagesOf(_paymentConfig->BigBankItems),
                              .ActiveDiscount = Discount->IsActiveDiscount(),
                              .DiscountPackages = PackagesOf(discounted),
                              .EndDiscountTime = Discount->EndTimeDiscount()};
    UserData->analyticsData.SetBankShowCounter(UserData->analyticsData.BankShowCounter() + 1);

    // Cleared here as well as at the end, because a wait that stops with its scene never reaches
    // the last line.
    _isMakeTransaction = false;
    // One success is enough: after a failure, a success and another failure the flag is still
    // true.
    Subscription purchases =
        Payments->OnPurchase.Subscribe([this](bool success, auto&&...) { _isMakeTransaction |= success; });
    Log().Info("await closed bank window");
    co_await open.ExecuteAndWaitClosed<BankWindowModel>(bank);
    Log().Info("closed bank window");
    // Ended before the trigger is checked, so an answer that arrives after closing no longer
    // changes the flag.
    purchases.End();

    if (!Offers->IsExpiredOffer(OfferService::StartBundleOfferId))
        TriggerService->CheckTrigger(OfferTriggerType::CloseBankWithotTransaction, {_isMakeTransaction});
    _isMakeTransaction = false;
}

// The config hands out pointers; the window gets copies of its own.
std::vector<Package> MonetizationService::PackagesOf(const std::vector<int>& ids) const {
    std::vector<Package> packages;
    for (const Package* package : _paymentConfig->GetPackages(ids)) packages.push_back(*package);
    return packages;
}

int MonetizationService::GetCountContentFromPackage(const std::string& bundleId, ContentType type) const {
    const auto content = Contents->Of(_paymentConfig->GetPackageCurrentByBundleId(bundleId));
    // Takes the first entry of that type and doesn't add up several; a package without one yields
    // 0.
    const auto item = std::ranges::find(content, type, &PackageContent::Type);
    return item == content.end() ? 0 : item->Count;
}

} // namespace Tallow
