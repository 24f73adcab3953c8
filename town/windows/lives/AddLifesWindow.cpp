/*
 * Shows the lives window and keeps it current while it is open. The model loads the friends' inbox
 * first, then turns profile, timer, prices and inbox into viewData, which the view draws in
 * RedrawWindow. After the first fill a coroutine runs beside the window, passes timer ticks on and
 * redraws when the lives change. The view's buttons sell a refill for gold, or leave this window
 * for one of the friends' windows.
 */
#include "town/windows/lives/AddLifesWindow.h"

#include "data/config/DataHolder.h"
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "server/api/ConnectionReachability.h"
#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(AddLifesWindowView);

void AddLifesWindowModel::Init() {
    BaseWindowModelWithoutData::Init();
    // A missing config stops the window here, which lets UpdateViewData read the prices without a
    // check.
    _paymentConfig = DataHolder::Instance().TryGetData<PaymentConfig>();
    if (!_paymentConfig) throw NotFoundError("Not found payment config");
}

void AddLifesWindowModel::Show() { ShowAfter(Load()); }

Task<> AddLifesWindowModel::Load() {
    // Signed out or offline, _inboxData keeps its value, none at first, and without it both
    // friends' buttons stay plain.
    if (SignIn->IsLoggedIn() && ConnectionReachability::InternetConnectionOn())
        _inboxData = co_await Inbox->GetInboxData();
}

void AddLifesWindowModel::Fill(BaseWindowView& view) {
    // Taken before the base Fill, which may set windowView. Only a fill that finds no view starts
    // the follower, so a later one doesn't add a second loop and timer subscription.
    const bool isFirstShow = !windowView;
    UpdateViewData();
    BaseWindowModelWithoutData::Fill(view);
    if (isFirstShow) Tasks().Run(FollowTheLives());
}

void AddLifesWindowModel::UpdateViewData() {
    const bool isMax = Profile->IsMaxLives(), isZero = Profile->Lives() == 0;
    const char* title = isMax    ? "add_lifes_title_0_key"
                        : isZero ? "add_lifes_title_2_key"
                                 : "add_lifes_title_1_key";
    // Zero is tested first here, but the maximum first for the title and the height. With 3 lives
    // below the maximum the window gets title 1, the have_lifes text and height 866; with 0 lives
    // below it, title 2, the content_1 text and height 1000.
    const char* content = !isZero ? "have_lifes_window_key"
                          : isMax ? "infinity_lives_window_content_key"
                                  : "max_lifes_window_content_1_key";
    // Being at the maximum turns IsAskGreen off even when lives wait in the inbox, but leaves
    // IsSendGreen alone. The initialisers have to stay in the order in which the struct declares
    // its fields.
    viewData = {.Height = isMax    ? MaxLifesHeight
                          : isZero ? EmptyLifesHeight
                                   : ExpandedHeight,
                .MaxLifes = isMax,
                .ZeroLifes = isZero,
                .InfinityLives = InfinityLives->IsActive(),
                .LifesCountText = std::to_string(Profile->Lives()),
                .TitleText = LocalizationExtensions::Localize(title),
                .ContentText = LocalizationExtensions::Localize(content),
                .LifeTimerText = Lives->TimeLeft(),
                .RefillPrice = _paymentConfig->RefillLivesPrice,
                .RefillLivesCount = _paymentConfig->RefillLivesCount,
                .IsAskGreen = !isMax && _inboxData && _inboxData->inbox && !_inboxData->inbox->list.empty(),
                .IsSendGreen = _inboxData && _inboxData->requests && !_inboxData->requests->incoming.empty()};
}

Task<> AddLifesWindowModel::FollowTheLives() {
    // Held in the coroutine's frame, so ticks are passed on until the loop below ends with the
    // view.
    const Subscription seconds = Lives->OnTimerUpdated.Subscribe([this](const std::string& time) {
        if (windowView) windowView->UpdateTime(time);
    });
    const auto state = [this] { return std::pair(Profile->Lives(), InfinityLives->IsActive()); };
    for (auto shown = state(); windowView; co_await NextFrame()) {
        // The exchange hands back the state last drawn and stores the present one, so a frame
        // without a change costs no redraw. Going from 2 lives to 3 compares (2, false) with (3,
        // false) and goes on to the redraw.
        if (std::exchange(shown, state()) == state()) continue;
        UpdateViewData();
        windowView->SetData(viewData);
        windowView->RedrawWindow();
    }
}

void AddLifesWindowView::OnAwake() {
    _refillButton->AddListener(Bind(this, &AddLifesWindowView::RefillButtonListener));
    // A button and its green twin do the same, as RedrawWindow shows just one of the two.
    for (const auto& ask : {*_ask, *_askGreen})
        ask->AddListener(Bind(this, &AddLifesWindowView::OnAskClicked));
    for (const auto& send : {*_send, *_sendGreen})
        send->AddListener(Bind(this, &AddLifesWindowView::OnSendClicked));
}

void AddLifesWindowView::OnShow() {
    BaseWindowView::OnShow();
    RedrawWindow();
}

void AddLifesWindowView::RedrawWindow() {
    // Endless lives outrank a count of zero. That way exactly one of the three hearts is active,
    // and the refill button goes with the empty one.
    const bool isEmpty = viewData.ZeroLifes && !viewData.InfinityLives;
    _window->SetHeight(float(viewData.Height));
    _title->SetValue(viewData.TitleText);
    _content->SetValue(viewData.ContentText);
    _fullLifesContent->SetActive(viewData.MaxLifes && !viewData.InfinityLives);
    _partialLifesContent->SetActive(!viewData.MaxLifes);
    UpdateTime(viewData.LifeTimerText);

    _infinityLivesContent->SetActive(viewData.InfinityLives);
    _fullLivesContent->SetActive(!viewData.InfinityLives && !isEmpty);
    _emptyHeart->SetActive(isEmpty);
    _lifesCount->SetValue(viewData.LifesCountText);
    _refillButton->Object().SetActive(isEmpty);
    _refillPrice->SetValue(std::to_string(viewData.RefillPrice));

    _askGreen->Object().SetActive(viewData.IsAskGreen);
    _ask->Object().SetActive(!viewData.IsAskGreen);
    _sendGreen->Object().SetActive(viewData.IsSendGreen);
    _send->Object().SetActive(!viewData.IsSendGreen);
    // Sets the endless timer at once, so that the window doesn't wait for the next update with an
    // old text.
    OnUpdate();
}

void AddLifesWindowView::OnUpdate() {
    if (!viewData.InfinityLives) return;
    // An end that has passed gives a negative number, which is shown as 0.
    const int left = InfinityLives->EndTime() - ServerTime::ToUnixTimeSeconds();
    _infinityTimer->SetValue(TimeExtensions::ToInfiniteLivesString(std::max(left, 0)));
}

void AddLifesWindowView::RefillButtonListener() {
    // The profile is asked again because a life may have come since the button was drawn; then
    // nothing is sold.
    if (!_isShown || !Profile->NoLives()) return;
    if (Profile->CanSpendGold(viewData.RefillPrice)) return Refill();
    MonetizationService->ShowBankWindow(*OpenWindowCommand, "Lives Window");
}

void AddLifesWindowView::Refill() {
    const int price = viewData.RefillPrice, count = viewData.RefillLivesCount;
    AnalyticsData& counters = UserData->analyticsData;
    counters.SetCurrencySpentOthers(counters.CurrencySpentOthers() + price);
    counters.SetBuyLivesCounter(counters.BuyLivesCounter() + 1);
    counters.SetLivesAllGet(counters.LivesAllGet() + 1);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsSpendSound);

    Profile->SpendGold(price, "life");
    Analytics->SpendCurrency("life", "pupup add lifes", "none", price);
    Analytics->LogGetLifeEvent(EnumName(LifeTargetTypes::Purchase), count, "", "");
    Profile->AddLives(count, LifeTargetTypes::Purchase);
    // Comes after the counters, the gold and the lives have changed, so the synchronization starts
    // with the whole purchase in place.
    Synchronization->StartSynchronization();
    HideClick_Handler();
}

void AddLifesWindowView::OnAskClicked() {
    HideClick_Handler();
    // The 0 is the int that the friends' window models take as their data.
    OpenWindowCommand->Execute<AskWindowModel>(0);
}

void AddLifesWindowView::OnSendClicked() {
    HideClick_Handler();
    OpenWindowCommand->Execute<SendWindowModel>(0);
}

} // namespace Tallow
