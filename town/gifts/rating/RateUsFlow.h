#pragma once
#include "data/resources/RateUsDataProvider.h"
#include "data/state/UserDataContainer.h"
#include "framework/controllers/BaseController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "ui/awards/AwardScreenViewFactory.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// At the start of a visit, asks for the question about stars if it is due.
class RateUsMapController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}
    static void SendLevelEvent();

    Dependency<UserDataContainer> UserData{this};
    Dependency<RateUsDataProvider> RateUs{this};
};

/// Five stars lead to the store's page, fewer to the feedback form and its reward. A player who has given
/// any is never asked again, unless his letter didn't get through.
class RateUsEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    void SetupData();
    void OnStarClicked(int stars);
    void OnHideRateWindow();
    void SendFeedBack();
    void SendedFeedback(bool isSent);
    void Discard();

    Task<> AskForFeedback();
    Task<> GetRateReward();
    void Complete();
    static void ShowAndroidNativeDialog();

    Dependency<UserDataContainer> UserData{this};
    Dependency<RateUsDataProvider> RateUs{this};
    Dependency<IOpenWindowCommand> Windows{this};
    Dependency<AwardScreenViewFactory> Screens{this};
    int _step = 0, _stars = 0;
    bool _wantsToWrite = false, _hasWritten = false;
};

} // namespace Tallow
