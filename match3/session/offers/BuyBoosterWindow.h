#pragma once

#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/IDataSynchronizationService.h"
#include "data/resources/PlayerProfile.h"
#include "match3/session/start/StartWindowsData.h"
#include "platform/interface/Text.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct BuyBoosterWindowViewData {
    std::shared_ptr<const Tallow::Sprite> Sprite;
    int Price = 0;
    std::string Title, Description;
    Delegate<void()> OnBuyAction;
    PackageType BoosterType{};
};

/// Three packages of a booster and their price. Who lacks the gold is sent to the bank.
class BuyBoosterWindowView : public BaseWindowViewWithData<BuyBoosterWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/BuyBoosterWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void OnPurchaseClick();

    Field<Handle<Text>> _title{this, "Title"}, _description{this, "Description"}, _priceText{this, "Price"};
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<CustomButton>> _purchaseButton{this, "PurchaseButton"};
    Dependency<PlayerProfile> Profile{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IMonetizationService> Monetization{this};
};

/// Opened by a booster of a start window that has run out.
class BuyBoosterWindowModel
    : public BaseWindowModelWithData<BuyBoosterWindowModelData, BuyBoosterWindowView> {
    void Init() override;
    /// The gold is spent by then.
    void BuyListener();

    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
};

} // namespace Tallow
