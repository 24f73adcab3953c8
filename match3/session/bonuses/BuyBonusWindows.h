#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/IDataSynchronizationService.h"
#include "data/economy/GameContentService.h"
#include "data/economy/PaymentConfig.h"
#include "data/resources/PlayerProfile.h"
#include "match3/session/bonuses/BuyBonusWindowModelData.h"
#include "match3/session/hud/BonusesProvider.h"
#include "match3/session/start/OpenStartGameWindowCommand.h"
#include "platform/interface/Text.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct BuyBonusWindowViewData {
    std::string HeaderText, DescriptionText;
    int Price = 0, Count = 0;
    std::shared_ptr<const Sprite> Icon;
    Delegate<void()> BuyListener;
};

/// A pack of one bonus and its price. Who lacks the gold is sent to the bank.
class BuyBonusWindowView : public BaseWindowViewWithData<BuyBonusWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Match3/UI/Windows/BuyBonusWindow";

protected:
    void OnAwake() override;
    virtual void BuyButtonListener();

private:
    void OnShow() override;

    Field<Handle<Text>> _header{this, "Header"}, _description{this, "Description"}, _price{this, "Price"},
        _count{this, "Count"};
    Field<Handle<Image>> _icon{this, "Icon"};
    Field<Handle<CustomButton>> _buyButton{this, "BuyButton"};
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IMonetizationService> MonetizationService{this};
};

/// The same as an offer after a lost attempt. Declined, it leads on to another try.
class BuyBonusOfferWindowView : public BuyBonusWindowView {
public:
    static constexpr const char* TemplatePath = "Match3/UI/Windows/BuyBonusOfferWindowView";

private:
    void BuyButtonListener() override;
    void ShowMatch3Character(bool value) override;
    void OnAwake() override;
    void CloseButtonHandler();

    Dependency<OpenStartGameWindowCommand> StartGameWindow{this};
};

/// Sells the shop's pack of a bonus for gold.
class BaseBuyBonusWindowModel : public WindowModelBase, public IWindowModelWithData<BuyBonusWindowModelData> {
public:
    void SetData(BuyBonusWindowModelData data) final { modelData = std::move(data); }
    void Init() override;

protected:
    using WindowModelBase::WindowModelBase;
    virtual void OnBought() {}

    Dependency<Tallow::BonusesProvider> BonusesProvider{this};

private:
    void Fill(BaseWindowView& view) override;
    void BuyListener();

    Dependency<IGameContentService> ContentService{this};
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
    BuyBonusWindowModelData modelData;
    BuyBonusConfig _buyData;
};

/// Opened by a bonus button that has run out. The buttons are locked meanwhile.
class BuyBonusWindowModel : public BaseBuyBonusWindowModel {
public:
    using View = BuyBonusWindowView;
    BuyBonusWindowModel() : BaseBuyBonusWindowModel(View::TemplatePath) {}
    void Show() override;
    void Hide() override;
};

/// Opened by an offer, which knows nothing of the buttons.
class BuyBonusOfferWindowModel : public BaseBuyBonusWindowModel {
public:
    using View = BuyBonusOfferWindowView;
    BuyBonusOfferWindowModel() : BaseBuyBonusWindowModel(View::TemplatePath) {}

private:
    void OnBought() override { BonusesProvider->UpdateViewState(); }
};

} // namespace Tallow
