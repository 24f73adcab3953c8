/*
 * Shows the bank, keeps its two strips laid out, and carries a tapped tile through its purchase.
 * Tiles publish events, and the window turns them into a change of state or a purchase. Draw may
 * run at any time, even during a purchase, so the product being bought is remembered by its id and
 * its circle is put back after each draw. A purchase can outlast the window: the code after each
 * wait checks whether the window is still shown before it closes it or picks where the coins fly.
 */
#include "economy/bank/BankWindow.h"

#include "data/economy/Purchase.h"
#include "data/economy/ScriptedStore.h"
#include "framework/core/ServerTime.h"
#include "framework/scenes/SceneLoader.h"
#include "server/api/ConnectionReachability.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/hud/HudEvents.h"
#include "ui/hud/PlayerResourcesUI.h"

namespace Tallow {

REGISTER_COMPONENT(BankWindowView);

static bool IsBankIn(SceneType scene) { return SceneLoader::Instance()->CurrentSceneType == scene; }

void BankWindowModel::Init() {
    BaseWindowModelWithData::Init();
    Log().Info("Init bank window model");
    Analytics->BankShow(modelData.Source, Profile->Gold());
    viewData = modelData;
}

// These listeners are set up once and not ended on hiding, unlike those of OnShow, which is why a
// tap is checked against the window being shown.
void BankWindowView::OnAwake() {
    _stateChanges = EventsBus::Listen<ChangeBankStateEvent>(Bind(this, &BankWindowView::ChangeState));
    _clicks = EventsBus::Listen<ClickBankItemEvent>(Bind(this, &BankWindowView::ProcessPurchaseEvent));
    _testStoreNote->SetActive(dynamic_cast<ScriptedStore*>(&*Store) != nullptr);
}

void BankWindowView::OnShow() {
    BaseWindowView::OnShow();
    _bankState = BankState::Small;
    SetShineStart(float(Clock::Time()));
    _money->SetValue(MonetizationExtensions::CountToBankView(Profile->Gold()));
    HideHud(true);
    // Must come before Draw, which reads the scale and size set here.
    FitTilesToWall();
    _expiries = Offers->ExpiredOffer.Subscribe([this](int offerId) { OnExpiredOffer(offerId); });

    _normalHeader->SetActive(!viewData.ActiveDiscount);
    _discountHeader->Object().SetActive(viewData.ActiveDiscount);
    if (viewData.ActiveDiscount) {
        _discountHeader->InitContainer(viewData.EndDiscountTime);
        // When the discount's timer runs out, the window closes instead of redrawing at normal
        // prices.
        _discountEnd = _discountHeader->OnCompleteTimer.Subscribe([this] { HideClick_Handler(); });
    }
    Draw();
}

void BankWindowView::OnWindowFocus(bool value) {
    BaseWindowView::OnWindowFocus(value);
    // A full redraw: the strip scrolls back to its start and the tiles pop up again.
    if (value) Draw();
}

// Ends what OnShow subscribed to, so that the next opening doesn't listen twice. A running
// purchase is left to finish.
void BankWindowView::OnHide() {
    BaseWindowView::OnHide();
    _expiries.End();
    _discountEnd.End();
    HideHud(false);
}

void BankWindowView::HideHud(bool isHidden) {
    // Publishes only on a change, so hiding twice or showing twice sends one event.
    if (std::exchange(_hidesHud, isHidden) != isHidden) EventsBus::Publish(ShowHudEvent{!isHidden});
}

void BankWindowView::SetShineStart(float time) {
    for (const auto& material : *_shineMaterialsToReset) material->SetFloat("_StartTime", time);
}

void BankWindowView::ChangeState(const ChangeBankStateEvent& event) {
    if (event.State == BankState::Big) Analytics->LogOpenBigBangEvent();
    _bankState = event.State;
    Draw();
}

void BankWindowView::FitTilesToWall() {
    constexpr float Largest = 1.2f; // the small choice still fits side by side
    RectTransform& scroll = RectTransform::Of(_scroll->Object());
    // Size times the present scale is the room in the parent's units, so calling this again gives
    // the same result. With 990 of room and tiles 900 high the scale is 1.1 and the new height
    // 900; next time 900 * 1.1 is 990 again. Room of 1350 would ask for 1.5 and is held at 1.2.
    const glm::vec2 room = scroll.Size() * scroll.Object().LocalScale().x;
    const float tiles = RectTransform::Of(_contentLayout->Object()).Size().y;
    const float scale = std::clamp(room.y / tiles, 1.f, Largest);
    scroll.Object().SetLocalScale(glm::vec3(scale));
    scroll.SetSize(room / scale);
}

void BankWindowView::Draw() {
    const bool isSmall = _bankState == BankState::Small;
    // Before drawing, since it may destroy the tiles of the other kind.
    _bigItems->SetDiscount(viewData.ActiveDiscount);
    _bigItems->Draw(_bankState, viewData.ActiveDiscount ? viewData.DiscountPackages : viewData.BigItemsData,
                    _animationDelay);
    // With a delay of 0.1 in the small state, two big tiles start at 0 and 0.1, and the four gold
    // ones at 0.4, 0.6, 0.8 and 1.0.
    _normalItems->Draw(_bankState, viewData.SmallItemsData, isSmall ? 2 * _animationDelay : _animationDelay);
    // Drawing turns the circles off on the tiles it fills, so this has to follow it.
    ShowWhatIsBeingBought();

    // The strip begins and ends at the safe area; in between its tiles move to the screen's very edge.
    SceneObject& scroll = _scroll->Object();
    const float room = RectTransform::Of(*scroll.Parent()).Size().x / scroll.LocalScale().x;
    // How far the strip reaches past its parent on each side. With a strip of 2400, a parent of
    // 2000 and scale 1 the edge is 200. Tiles of 924 and 668 leave 408 spare, so the small state
    // pads 200 + 204 on the left, which centres them; the big state pads 200. Tiles wider than the
    // room count as no spare.
    const float edge = (RectTransform::Of(scroll).Size().x - room) / 2;
    const float spare = room - float(_bigItems->GetCurrentWidth() + _normalItems->GetCurrentWidth());
    _contentLayout->SetPadding({.Left = edge + (isSmall ? std::max(spare, 0.f) / 2 : 0), .Right = edge});
    // The layout is rebuilt and any scrolling stopped before the position is set, so that neither
    // moves the strip away from its start.
    Layout::Rebuild();
    _scroll->Stop();
    _scroll->SetScrollPosition({0, 0});
}

// Goes by product and not by tile, because tiles are refilled on each draw; two tiles with the
// same product both turn.
void BankWindowView::ShowWhatIsBeingBought() {
    for (IBankView* tile : Object().GetAllInChildren<IBankView>())
        tile->BundleId() == _beingBought ? tile->EnableCircle() : tile->DisableCircle();
}

// Any offer that expires closes the window; its id isn't looked at.
void BankWindowView::OnExpiredOffer(int) {
    HideClick_Handler();
    _bigItems->DestroyOfferView();
}

// ---- Buying ----

void BankWindowView::ProcessPurchaseEvent(const ClickBankItemEvent& event) {
    Log().Info("ProcessPurchaseEvent BundleId: " + event.BundleId);
    // One purchase at a time: taps are dropped from the moment a product is set until Buy clears
    // it, and also while the window is hidden.
    if (!_isShown || !_beingBought.empty()) return;
    if (ConnectionReachability::InternetConnectionOn())
        _purchases.Run(Buy(event.BundleId, event.ItemPosition));
    else
        OpenWindowCommand->Execute<NoConnectionWindowModel>(ConnectionType::internet);
}

// Takes copies, since the event that brought them is gone by the time the store answers.
Task<> BankWindowView::Buy(std::string bundleId, glm::vec3 tilePosition) {
    _beingBought = bundleId;
    ShowWhatIsBeingBought();
    // An active offer for this product decides the path; it has its own purchase call and its own
    // analytics.
    const OfferService::Offer offer = Offers->GetActiveOfferOf(bundleId);
    Task<> purchase = offer ? BuyOffer(offer) : BuyProduct(bundleId, tilePosition);
    co_await purchase;
    _beingBought.clear();
    ShowWhatIsBeingBought();
}

Task<> BankWindowView::BuyOffer(OfferService::Offer offer) {
    Log().Info(Format("BuyOffer: offerId: {0} BundleId: {1}", offer->Id(), _beingBought));
    if (!co_await Offers->BuyOffer(offer->Id(), "Bank Window")) co_return;
    _bigItems->DestroyOfferView();
    Analytics->LogOfferPurchaseEvent(ServerTime::ToUnixTimeSeconds() - offer->StartTime(),
                                     UserData->offers.CountShowStartBundle(), "bank");
    // The player may have closed the window while the store was busy.
    if (_isShown) HideClick_Handler();
}

Task<> BankWindowView::BuyProduct(std::string bundleId, glm::vec3 tilePosition) {
    Log().Info("BuyProduct: BundleId: " + bundleId);
    // Copied before the wait, because the window may have been opened anew with other data when
    // the answer comes.
    const std::string source = viewData.Source;
    const int packageId = Payments->PaymentConfig().GetPackageByBundleId(bundleId).Id;
    const PurchaseResult result = co_await Purchase(*Payments, bundleId);
    Log().Info(Format("payment {0} from : {1}", result.Success, bundleId));
    if (!result.Success) {
        Analytics->LogPurchaseFailEvent(packageId, result.Reason, 0);
        co_return;
    }
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::BankItemPurchased);
    const int coins = Monetization->GetCountContentFromPackage(bundleId, ContentType::Gold);
    const GeneralData& general = UserData->generalData;
    // The profile is taken to hold the new coins already, so the difference is the balance before:
    // 700 now, with 200 bought, is logged as 500.
    Analytics->BankPurchase(packageId, source, Profile->Gold() - coins, general.GetSessionTime(),
                            general.RunCounter, general.GetLifeTimeMinutes());
    // Runs on its own, so that Buy can end and release the tiles while the coins still fly.
    _purchases.Run(PourCoins(coins, tilePosition));
}

Task<> BankWindowView::PourCoins(int coins, glm::vec3 from) {
    SceneObject& counter =
        _isShown || !IsBankIn(SceneType::Map)
            ? **_coinPanelPivot
            : DIContainerShell::Container().Resolve<PlayerResourcesUI>()->GoldIconTransform();
    // The number climbs with the share that has arrived: with 700 gold after buying 200 it shows
    // 500 at 0, 600 at one half and 700 at 1.
    return CollectCoinsCommand->Execute<BoughtResourceCollector, CubicCoinsToIterations>(
        coins, from, counter, [this, money = *_money, coins](float share) {
            if (money)
                money->SetValue(MonetizationExtensions::CountToBankView(Profile->Gold() - coins +
                                                                        int(float(coins) * share)));
        });
}

} // namespace Tallow
