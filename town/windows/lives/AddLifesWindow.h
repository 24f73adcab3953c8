/*
 * Declares the lives window's view, its model and the data that passes between them. The model
 * fills AddLifesWindowViewData as a snapshot, so a change in the profile reaches the screen once a
 * new snapshot is set and RedrawWindow runs. Two texts go around the snapshot: the timer of the
 * next life is pushed in through UpdateTime, and the view works out the endless timer itself in
 * OnUpdate.
 */
#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/IDataSynchronizationService.h"
#include "data/economy/PaymentConfig.h"
#include "data/resources/LivesUpdater.h"
#include "server/calls/LifeData.h"
#include "server/social/FbDecorator.h"
#include "town/friends/InboxDataProvider.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct AddLifesWindowViewData {
    int Height = 0;
    // InfinityLives doesn't depend on the count. ZeroLifes may be set along with it, and the
    // window then shows the endless heart and no refill button.
    bool MaxLifes = false, ZeroLifes = false, InfinityLives = false;
    std::string LifesCountText, TitleText, ContentText, LifeTimerText;
    // The price is paid once for all RefillLivesCount lives, not for each.
    int RefillPrice = 0, RefillLivesCount = 0;
    bool IsAskGreen = false, IsSendGreen = false; // something is waiting there
};

/// Tells how many lives the player has and when the next comes, and sells all of them to who has none.
class AddLifesWindowView : public BaseWindowViewWithData<AddLifesWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/AddLifesWindow";

    void RedrawWindow();
    // Changes the label alone; viewData.LifeTimerText keeps the time of the last snapshot.
    void UpdateTime(const std::string& time) { _lifeTimer->SetValue(time); }
    void OnUpdate() override;

private:
    void OnAwake() override;
    void OnShow() override;

    void RefillButtonListener();
    void Refill();
    void OnAskClicked();
    void OnSendClicked();

    Field<Handle<RectTransform>> _window{this, "Window"};
    // Two names differ by one letter: _fullLifesContent shows at the maximum without endless
    // lives, while _fullLivesContent is the plain heart, shown for one life or more without
    // endless ones.
    Field<Handle<SceneObject>> _fullLifesContent{this, "FullContent"},
        _partialLifesContent{this, "PartialContent"}, _fullLivesContent{this, "PlainHeart"},
        _infinityLivesContent{this, "EndlessHeart"}, _emptyHeart{this, "EmptyHeart"};
    Field<Handle<Text>> _title{this, "Title"}, _content{this, "Content"}, _lifesCount{this, "Count"},
        _lifeTimer{this, "LifeTimer"}, _infinityTimer{this, "EndlessTimer"},
        _refillPrice{this, "RefillPrice"};
    Field<Handle<CustomButton>> _refillButton{this, "RefillButton"}, _ask{this, "Ask"},
        _askGreen{this, "AskGreen"}, _send{this, "Send"}, _sendGreen{this, "SendGreen"};
    Dependency<PlayerProfile> Profile{this};
    Dependency<InfinityLivesHolder> InfinityLives{this};
    Dependency<IMonetizationService> MonetizationService{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
};

/// Keeps the window at what the player has, life by life.
class AddLifesWindowModel : public BaseWindowModelWithoutData<AddLifesWindowView> {
public:
    // The first is for the maximum, the last for zero lives below it, and ExpandedHeight for the
    // rest.
    static constexpr int MaxLifesHeight = 811, ExpandedHeight = 866, EmptyLifesHeight = 1000;

private:
    void Init() override;
    void Show() override;
    Task<> Load();
    void Fill(BaseWindowView& view) override;
    void UpdateViewData();
    Task<> FollowTheLives();

    Dependency<PlayerProfile> Profile{this};
    Dependency<InfinityLivesHolder> InfinityLives{this};
    Dependency<LivesUpdater> Lives{this};
    Dependency<FbDecorator> SignIn{this};
    Dependency<InboxDataProvider> Inbox{this};
    std::shared_ptr<const PaymentConfig> _paymentConfig;
    std::optional<LifeData> _inboxData; // none while the friends can't be asked
};

} // namespace Tallow
