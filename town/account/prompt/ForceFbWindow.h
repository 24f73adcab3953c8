/*
 * Pairs a model, which knows about time, saving and login, with a view that knows only a price and
 * three delegates. Data goes from the model to the view through `viewData`, and clicks come back
 * through the delegates in it.
 */
#pragma once
#include "platform/interface/Text.h"
#include "town/account/SocialService.h"
#include "town/account/prompt/ForceWindowModelData.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct ForceFbWindowViewData {
    int Price = 0;
    // The listeners made in `ForceFbWindowView::OnAwake` keep references to these, so the view
    // data must live as long as the buttons can be clicked.
    Delegate<void()> NotNowActionClick, DiscardActionClick, ConfirmActionClick;
};

/// Invites the player to sign in to the social network, for a purse of gold.
class ForceFbWindowView : public BaseWindowViewWithData<ForceFbWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/ForceFbWindow";

private:
    void OnAwake() override;
    void OnShow() override;

    Field<Handle<CustomButton>> _notNowButton{this, "NotNow"}, _discardButton{this, "Discard"},
        _connectButton{this, "Connect"};
    Field<Handle<Text>> _price{this, "Price"};
};

class ForceFbWindowModel : public BaseWindowModelWithData<ForceWindowModelData, ForceFbWindowView> {
    void Init() override;
    void OnNotNowButtonHandler();
    void OnDiscardButtonHandler();
    // `by` is used for the log alone; `seconds` counts from the server's present time.
    void Postpone(const char* by, int seconds);
    void OnConnectButtonListener();

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::SocialService> SocialService{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

} // namespace Tallow
