#pragma once
#include "data/resources/PlayerProfile.h"
#include "economy/bank/BankStrips.h"
#include "economy/bank/BankWindowData.h"
#include "economy/discount/HeaderDiscountContainer.h"
#include "platform/interface/Layout.h"
#include "platform/interface/ScrollArea.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

using BankWindowViewData = BankWindowData;

/// The market stall that sells gold for money, in any scene. One purchase runs at a time; it and its coins
/// outlive the showing.
class BankWindowView : public BaseWindowViewWithData<BankWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/BankWindowView";

    void OnWindowFocus(bool value) override;
    void OnDestroyed() override { SetShineStart(0); }

private:
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;

    void ChangeState(const ChangeBankStateEvent& event);
    void Draw();
    /// On a tall screen the tiles are larger.
    void FitTilesToWall();
    void ShowWhatIsBeingBought();
    void SetShineStart(float time);
    /// Once, however often the view is shown: a second bank may lie further down the stack.
    void HideHud(bool isHidden);
    void OnExpiredOffer(int offerId);

    void ProcessPurchaseEvent(const ClickBankItemEvent& event);
    Task<> Buy(std::string bundleId, glm::vec3 tilePosition);
    Task<> BuyOffer(OfferService::Offer offer);
    Task<> BuyProduct(std::string bundleId, glm::vec3 tilePosition);
    Task<> PourCoins(int coins, glm::vec3 from);

    Field<float> _animationDelay{this, "AnimationDelay"}; // between two tiles
    Field<Handle<Text>> _money{this, "Money"};
    Field<Handle<SceneObject>> _coinPanelPivot{this, "CoinPanelPivot"}, _normalHeader{this, "NormalHeader"},
        _testStoreNote{this, "TestStoreNote"};
    Field<std::vector<std::shared_ptr<Material>>> _shineMaterialsToReset{this, "ShineMaterials"};
    Field<Handle<BigItemsViewContainer>> _bigItems{this, "BigItems"};
    Field<Handle<NormalItemsViewContainer>> _normalItems{this, "NormalItems"};
    Field<Handle<ScrollArea>> _scroll{this, "Scroll"};
    Field<Handle<HorizontalLayout>> _contentLayout{this, "ContentLayout"};
    Field<Handle<HeaderDiscountContainer>> _discountHeader{this, "DiscountHeader"};

    Dependency<PlayerProfile> Profile{this};
    Dependency<OfferService> Offers{this};
    Dependency<IPaymentService> Payments{this};
    Dependency<IStore> Store{this};
    Dependency<ICollectCoinsCommand> CollectCoinsCommand{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<IMonetizationService> Monetization{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};

    BankState _bankState = BankState::Small;
    bool _hidesHud = false;
    std::string _beingBought; // the product; empty while none is
    Subscription _stateChanges, _clicks, _expiries, _discountEnd;
    ComponentTasks _purchases{this};
};

class BankWindowModel : public BaseWindowModelWithData<BankWindowData, BankWindowView> {
    void Init() override;

    Dependency<PlayerProfile> Profile{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

} // namespace Tallow
