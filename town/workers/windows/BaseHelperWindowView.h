#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/IDataSynchronizationService.h"
#include "data/resources/PlayerProfile.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/BaseWindowView.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// What the windows have in common that sell a worker's hours or an amulet: him or it before the building, a
/// few words, the wallet in sight, and an OK button for when there is nothing to sell. Their templates extend
/// `Map/UI/Windows/HelperWindow`.
class BaseHelperWindowView : public BaseWindowView {
public:
    void OnWindowFocus(bool value) override;

protected:
    struct Page {
        std::string Title, Description, OkText;
        std::shared_ptr<const Sprite> Banner;
        std::string Figure; // a template, or none
        bool ShowsOk = false, ShowsClose = true, ShowsArrow = false, ShowsWallet = true;
    };
    struct Bill {
        int Price = 0;
        std::string Item;
        const char* BankSource;
    };

    void OnAwake() override;
    void OnHide() override;
    /// Only while the cross is there.
    void HideTap_Handler() override;

    virtual void OnOkClick() { Leave(); }
    /// By the cross, or by a tap beside it.
    virtual void Leave() { HideClick_Handler(); }

    void ShowPage(const Page& page);
    /// The description moves into a panel with the usual price struck out. What is free is marked as such
    /// beside a price, not where OK says it all.
    void ShowOldPrice(BuildingType building, int oldPrice, bool isFree);
    /// It takes presses: it is on top, and hasn't begun to leave.
    bool IsListening() const { return _isShown && Model() && Model()->IsOnStack(); }
    /// With too little gold the bank opens instead.
    bool Pay(const Bill& bill);
    /// Leaves a sale only once the player has said that he means it.
    void LeaveSale(Delegate<void()> leave);
    AnalyticsData& Counters() const { return UserData->analyticsData; }

    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<IDataSynchronizationService> Synchronization{this};

private:
    void ShowWallet(bool value) const;

    Field<Handle<Text>> _title{this, "Title"}, _description{this, "Description"},
        _okButtonText{this, "OkButtonText"}, _mark{this, "Mark"};
    Field<Handle<Image>> _bannerImage{this, "BannerImage"};
    Field<Handle<CustomButton>> _okButton{this, "OkButton"};
    Field<Handle<SceneObject>> _itemRoot{this, "ItemRoot"}, _arrow{this, "Arrow"},
        _offerContainer{this, "OfferContainer"};
    Dependency<PlayerProfile> Profile{this};
    Dependency<IMonetizationService> Monetization{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Handle<SceneObject> _item;
    bool _showsWallet = false;
};

} // namespace Tallow
