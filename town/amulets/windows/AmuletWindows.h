#pragma once
#include "town/amulets/AmuletsController.h"
#include "town/workers/windows/BaseHelperWindowView.h"
#include "ui/controls/BuyButton.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

struct ActivateAmuletWindowViewData {
    std::string HeaderText, DescriptionText, OkButtonText, Source;
    std::shared_ptr<const Sprite> AmuletBannerSprite;
    BuildingType Type = BuildingType::None;
    bool IsTapped = false; // by the player, in the town
    BuyButtonData Buy;
    int OldPrice = 0;
    /// It is lent for this level, and not yet switched on; it is a gift for good.
    bool FreeActiavation = false, FreeAmulet = false;
    bool OfferActive = false, Sale = false, CloseButtonDisabled = false;
    Delegate<void()> ActivateCallback, OnOfferAction;
};

/// Sells an amulet. In the town it wakes before the player's eyes; in a level it is simply his.
class ActivateAmuletWindowView
    : public BaseWindowViewWithData<ActivateAmuletWindowViewData, BaseHelperWindowView> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/ActivateAmuletWindow";

protected:
    void OnAwake() override;
    void OnShow() override;
    void ShowMatch3Character(bool value) override;

private:
    void OnOkClick() override;
    void Leave() override;
    /// Without a purchase; an offer leads on all the same.
    void CloseOfferHandler();
    void Buy();
    bool IsInLevel() const { return viewData.Source == "offer"; }

    Field<Handle<BuyButton>> _hireButton{this, "HireButton"};
    Dependency<AmuletsController> Controller{this};
    Dependency<AmuletsContainer> Amulets{this};
    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};
};

/// The same after a lost attempt. Hazel leaves the stage to it, and comes back downcast.
class AdvantageOfferWindow : public ActivateAmuletWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/OfferAmuletWindow";

private:
    void ShowMatch3Character(bool value) override;
};

/// What an amulet's window shows for that opening, which is also told to the analytics.
ActivateAmuletWindowViewData OpenAmuletTerms(const ActivateAmuletWindowModelData& opening);

template <class View>
class BaseAmuletWindowModel : public BaseWindowModelWithData<ActivateAmuletWindowModelData, View> {
    void Init() override {
        WindowModelBase::Init();
        this->viewData = OpenAmuletTerms(this->modelData);
    }
};

class ActivateAmuletWindowModel : public BaseAmuletWindowModel<ActivateAmuletWindowView> {};
class OfferAmuletWindowModel : public BaseAmuletWindowModel<AdvantageOfferWindow> {};

} // namespace Tallow
