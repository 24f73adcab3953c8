/*
 * Settles whether the support worker betters the level's coins. If M3GameDetails already changes
 * them, RunAwaitable shows that and ends; otherwise it may put an offer on the screen, held back
 * by a count and a time kept in GeneralData. The offer runs until it is declined or the worker is
 * at work, and the amount itself is changed in WellDoneScreenContainer. InitContainer must come
 * before RunAwaitable, which goes through the pointer it stores.
 */
#include "match3/session/win/screen/SupportAwardScreenContainer.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/ServerTime.h"
#include "framework/core/TaskUtils.h"
#include "match3/session/win/screen/WellDoneScreenContainer.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

REGISTER_COMPONENT(SupportAwardScreenContainer);

void SupportAwardScreenContainer::InitContainer(WellDoneScreenContainer& wellDone) {
    DIContainerShell::BuildUp(*this);
    _wellDoneScreen = &wellDone;
}

bool SupportAwardScreenContainer::IsHaveActiveWorker() const {
    const WorkersData& workers = UserDataContainer->workersData;
    return workers.IsActiveWorker(Slot().GetId()) || workers.IsWorkerEternal(Slot().GetId());
}

bool SupportAwardScreenContainer::IsCanShowScreen() const {
    constexpr int SkippedScreens = 2, PauseSeconds = 900;
    const GeneralData& general = UserDataContainer->generalData;
    if (general.ForceSupportTime() == 0) return true;
    // With the last offer at second 1000 and two chances skipped, a third at 1800 is still too
    // early and is counted as well; one at 1900 passes.
    return general.CountSkipForceSupport() >= SkippedScreens &&
           ServerTime::ToUnixTimeSeconds() - general.ForceSupportTime() >= PauseSeconds;
}

Task<> SupportAwardScreenContainer::RunAwaitable() {
    // The coin shows what is paid, also when the worker's time has run out during the level.
    const int coins = _wellDoneScreen->CoinsCount(), bettered = M3GameDetails->Modify(coins);
    if (bettered != coins) {
        _wellDoneScreen->ApplyX2WithActiveWorker(bettered);
        co_return co_await ShowDoubling();
    }
    // These exits come before the counter, so a level where no offer is possible is not taken for
    // a skipped one.
    if (!IsHaveWorkerContainer() || IsHaveActiveWorker() || !Levels->GoOn(Slot().ForBuilding)) co_return;

    GeneralData& general = UserDataContainer->generalData;
    if (!IsCanShowScreen()) co_return general.SetCountSkipForceSupport(general.CountSkipForceSupport() + 1);
    // Written before the offer is answered, so a declined offer also starts the pause anew.
    general.SetCountSkipForceSupport(0);
    general.SetForceSupportTime(ServerTime::ToUnixTimeSeconds());
    co_await Offer();
}

Task<> SupportAwardScreenContainer::ShowDoubling() {
    co_await _wellDoneScreen->CoinView().ShowAwaitableX2();
    co_await Seconds(0.3);
}

Task<> SupportAwardScreenContainer::Offer() {
    _supportIcon->SetSprite(SpriteAtlasesContainer::Instance()->GetUiSprite(
        Format("support_{0}_activated", EnumName(Slot().ForBuilding))));
    Subscription hiring; // his coins don't wait for the window to leave
    // The handler tests for the worker first, and ends its own subscription at the first success
    // so that the coins are doubled once.
    hiring = UserDataContainer->workersData.DataChanged.Subscribe([&](const std::type_info&) {
        if (!IsHaveActiveWorker()) return;
        hiring.End();
        _wellDoneScreen->ApplyX2();
    });
    // Leaving the hiring window without a worker brings the offer back; answer 0, the discard
    // button, is the way out.
    while (!IsHaveActiveWorker()) {
        _offer->SetActive(true);
        _wellDoneScreen->CoinView().PlayCoinsSwitchAnimation();
        const size_t answer = co_await FirstOf(TaskUtils::FromEvent(_discardSupportButton->Clicked()),
                                               TaskUtils::FromEvent(_buySupportButton->Clicked()));
        Hide();
        _wellDoneScreen->CoinView().StopCoinsSwitchAnimation();
        if (answer == 0) co_return;
        co_await Hire();
    }
    co_await ShowDoubling();
}

Task<> SupportAwardScreenContainer::Hire() {
    ShowSurroundings(false);
    const SupportWorkerWindowModelData data{.WorkerInfo = Slot(), .IsGameSession = true, .Source = "result"};
    co_await OpenWindowCommand->ExecuteAndWaitClosed<SupportWorkerWindowModel>(data);
    ShowSurroundings(true);
}

void SupportAwardScreenContainer::ShowSurroundings(bool isShown) {
    Tween::Fade(**_writingCanvas, isShown ? 1 : 0, 0.1f);
    if (isShown) {
        WellDoneScreenContainer::ShowGirl();
        // Shows the purse without the coins that ApplyX2 has paid already, so it does not rise
        // before they fly.
        _wellDoneScreen->ShowGoldPanel();
        Tasks().Run(_specialRewardContainer->ShowInstrumetsBoxAwaitable());
    } else {
        WellDoneScreenContainer::HideGirl();
        _wellDoneScreen->HideGoldPanel();
        Tasks().Run(_specialRewardContainer->HideInstrumentBoxAwaitable());
    }
}

} // namespace Tallow
