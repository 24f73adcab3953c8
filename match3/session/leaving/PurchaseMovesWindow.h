#pragma once
#include "match3/session/GameAchievementsLogger.h"
#include "match3/session/leaving/BuyGoalsContoller.h"
#include "match3/session/leaving/EventWarnings.h"
#include "match3/session/leaving/LeavingWindowsData.h"
#include "match3/session/leaving/PurchaseViews.h"
#include "match3/session/offers/SituationalOfferService.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct PurchaseMovesWindowData {
    MovedStep Step;
    std::vector<std::shared_ptr<const Sprite>> ColorDependentSprites;
};

/// The moves have run out: it shows how little is missing, and sells more. Who lacks the gold is sent to the
/// bank; who gives up is offered help or another try.
class PurchaseMovesWindowView : public BaseWindowViewWithData<PurchaseMovesWindowData> {
public:
    static constexpr const char* TemplatePath = "Match3/UI/Windows/PurchaseMovesWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void ShowMatch3Character(bool value) override;
    void BuyButtonListener();
    void LeaveButtonListener();

    Field<Handle<Text>> _price{this, "Price"};
    Field<Handle<CustomButton>> _leaveButton{this, "Leave"}, _buyButton{this, "Buy"};
    Field<Handle<PurchaseGoalsView>> _goals{this, "Goals"};
    Field<Handle<PurchasedItemsContainer>> _items{this, "Items"};
    Field<Handle<WinnersEventConfirmLoseMedalView>> _medalWarning{this, "MedalWarning"};
    Field<Handle<ConfirmLoseBooster>> _boosterWarning{this, "BoosterWarning"};
    Field<std::vector<Handle<Image>>> _colorDependentImages{this, "ColorDependentImages"};

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IMonetizationService> MonetizationService{this};
    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<BuyGoalsContoller> Seller{this};
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<SituationalOfferService> SituationalOffers{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<GameAchievementsLogger> Logger{this};

    bool _isBuyMoves = false;
    bool _hideCharacter = false; // the window that comes next has no place for her
};

/// Offers the step of the ladder that is due.
class PurchaseMovesWindowModel
    : public BaseWindowModelWithData<PurchaseMovesModelData, PurchaseMovesWindowView> {
    void Init() override;

    Dependency<BuyGoalsContoller> Seller{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::M3GameDetails> M3GameDetails{this};
};

} // namespace Tallow
