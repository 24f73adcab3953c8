/*
 * Asks the player for stars and follows up on the answer. The controller checks at the start of a
 * visit whether the question is due and queues an event; the processor then opens the windows one
 * after another and waits for each to close. The windows answer through callbacks that just set
 * _stars, _wantsToWrite and _hasWritten, and the coroutines read these after the close. The rate
 * step is raised and saved before the question appears, and its later value tells whether the
 * matter is finished.
 */
#include "town/gifts/rating/RateUsFlow.h"

#include "framework/container/DIContainerShell.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/system/NativeDialog.h"
#include "server/transport/DefaultServerSettings.h"
#include "server/transport/SharedStaticData.h"
#include "town/awards/screens/RateUsAwardScreenView.h"
#include "town/gifts/rating/RateUsWindows.h"
#include "town/help/HelpWindowData.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

void RateUsMapController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void RateUsMapController::OnStart() {
    Log().Info(Format("OnStart DebugRateUsFlow: {0}", SharedStaticData::DebugRateUsFlow));
    // The debug flag skips the checks below and is cleared as it is read, so it forces the
    // question once.
    if (std::exchange(SharedStaticData::DebugRateUsFlow, false)) return SendLevelEvent();
    const bool isComplete = UserData->generalData.IsCompelteRateApp();
    Log().Info(Format("OnStart IsCompelteRateApp: {0}", isComplete));
    if (isComplete || UserData->generalData.HasJustSentFeedBack()) return;
    const bool isDue = RateUs->CanShowRateWindow();
    Log().Info(Format("OnStart canShowWindow: {0}", isDue));
    if (isDue) SendLevelEvent();
}

void RateUsMapController::SendLevelEvent() {
    Log().Info("SendLevelEvent");
    EventsBus::Publish(InsertIntoQueueEvent{
        0, {.Type = LevelEventType::RateUsLevelEvent, .SortingLayer = SortableQueueLayers::Empty}});
}

Task<> RateUsEventProcessor::ExecuteView() {
    constexpr int AllStars = 5;
    Log().Info("ExecuteView");
    // Has to come before the window: the attempt is then already saved if the game is closed while
    // the question is open.
    SetupData();
    const RateUsEstimateModelData question{Bind(this, &RateUsEventProcessor::OnStarClicked),
                                           Bind(this, &RateUsEventProcessor::OnHideRateWindow)};
    co_await Windows->ExecuteAndWaitClosed<RateUsEstimateWindowModel>(question);
    // Still 0 when the window was closed without a star. The step stays raised but nothing is
    // marked complete, so the question can come again.
    if (_stars == 0) co_return;
    if (_stars < AllStars) co_await AskForFeedback();
    // SetupData raised the step, say from 2 to 3, and 3 > 2 marks the flow complete, even for a
    // player who declined to write. If Postpone has brought the step back to 2 by now, it stays
    // open.
    if (UserData->generalData.RateStep() > _step) Complete(); // it wasn't put off
    if (_stars == AllStars) ShowAndroidNativeDialog();
}

void RateUsEventProcessor::SetupData() {
    GeneralData& general = UserData->generalData;
    _step = general.RateStep();
    Log().Info(Format("SetupData RateStep: {0}", _step));
    general.SetRateStep(_step + 1);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

Task<> RateUsEventProcessor::AskForFeedback() {
    constexpr int FeedbackTopic = 1;
    const RateUsWindowModelData offer{Bind(this, &RateUsEventProcessor::Discard),
                                      Bind(this, &RateUsEventProcessor::SendFeedBack)};
    co_await Windows->ExecuteAndWaitClosed<RateUsWindowRewardModel>(offer);
    if (!_wantsToWrite) co_return;
    // Holds its own reference to the provider and a copy of the step instead of the processor,
    // because the delivery may be reported after the processor has finished.
    const auto onDelivered = [rateUs = Reference<RateUsDataProvider>(RateUs), step = _step](bool hasArrived) {
        hasArrived ? rateUs->Reward() : rateUs->Postpone(step);
    };
    const HelpSystemWindowModelData form{Bind(this, &RateUsEventProcessor::SendedFeedback), FeedbackTopic,
                                         onDelivered};
    co_await Windows->ExecuteAndWaitClosed<HelpWindowModel>(form);
    // Lets other windows close first, so that the award screen doesn't appear among them.
    co_await WhileSceneLasts([] { return WindowsController::Current()->IsIdle(); });
    if (_hasWritten) co_await GetRateReward();
}

Task<> RateUsEventProcessor::GetRateReward() {
    bool isHidden = false;
    // Subscribed before the screen is built, so a quick hide can't be missed. The subscription and
    // the flag it writes to both live in this coroutine and end with it.
    const Subscription hidings = EventsBus::Listen<AwardScreenHideEvent>([&] { isHidden = true; });
    co_await Screens->Build<RateUsAwardScreenView>().ShowAsync();
    co_await Until([&] { return isHidden; });
    Log().Info("GetRateReward");
}

void RateUsEventProcessor::Complete() {
    UserData->generalData.SetIsCompelteRateApp(true);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void RateUsEventProcessor::ShowAndroidNativeDialog() {
    using LocalizationExtensions::Localize;
    Log().Info("ShowAndroidNativeDialog");
    // Only the first button carries an action. The flow is already marked complete here, so
    // choosing to be reminded later doesn't reopen it.
    NativeDialog::Show(Localize("enjoying_tallowmere"), Localize("rate_your_experience"),
                       {{Localize("_rate_button"),
                         [] { DefaultServerSettings::OpenPage(DefaultServerSettings::StorePagePath()); }},
                        {Localize("remind_me_later_button")},
                        {Localize("no_thanks_rate_button")}});
}

void RateUsEventProcessor::OnStarClicked(int stars) {
    Log().Info(Format("OnStarClicked star: {0}", stars));
    _stars = stars;
}

void RateUsEventProcessor::OnHideRateWindow() { Log().Info("OnHideRateWindow"); }

void RateUsEventProcessor::SendFeedBack() {
    Log().Info("SendFeedBack");
    _wantsToWrite = true;
}

void RateUsEventProcessor::SendedFeedback(bool isSent) {
    Log().Info(Format("SendedFeedback result: {0}", isSent));
    _hasWritten = isSent;
}

void RateUsEventProcessor::Discard() { Log().Info("Discard"); }

} // namespace Tallow
