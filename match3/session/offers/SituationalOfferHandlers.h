#pragma once

#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/economy/PaymentConfig.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/Match3Progression.h"
#include "data/town/FreeContentContainers.h"
#include "ui/windows/OpenWindowCommand.h"

/// One for each family of offers. `Handle` says whether a window has opened.
namespace Tallow {

/// The attempt at which the next offer is due; 0 until it is chosen. Each line of levels has attempts of its
/// own.
inline int& OfferAttempt(GeneralData& general, const Match3ProgressionWrapper& progression) {
    const bool isEvent = progression.Scope() == GameScope::CookingEvent;
    return isEvent ? general.AttemptFromCookingEventLevel : general.AttemptFromLevel;
}

/// What they share: an offer that is due stays so until it is made. The attempt may have ended without one,
/// or what it would sell is at work.
class BaseSituationalOfferHandler : public IDependent {
protected:
    bool IsDue() const {
        return Progression->GetLastLevelAttempts() >= OfferAttempt(UserData->generalData, *Progression);
    }

    /// A window that nobody can make is refused, and then there is no offer.
    template <class Model>
    bool Open(IOpenWindowCommand::DataOf<Model> data) {
        if (!Windows->TemplateOf(WindowOf<Model>::Name)) return false;
        OpenWindowCommand->Execute<Model>(std::move(data));
        return true;
    }

    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};

private:
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<WindowModelsFactory> Windows{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

struct BoosterOfferHandlerData {
    Tallow::PackageType PackageType{};
    int OfferId = 0;
    Delegate<void(int offerId)> OnBuy;
};

/// Sells a booster package, or reminds the player of one that he has. An endless one comes along by itself.
class BoosterOfferHandler : public BaseSituationalOfferHandler {
public:
    bool Handle(const BoosterOfferHandlerData& data);
};

struct BonusOfferHandlerData {
    int BonusId = 0;
    Delegate<void()> OfferAction;
};

/// The same for a bonus.
class BonusOfferHandler : public BaseSituationalOfferHandler {
public:
    bool Handle(const BonusOfferHandlerData& data);
};

struct AdvantageOfferHandlerData {
    BuildingType BuildingId = BuildingType::None;
    const SituationalOffersConfig& Config;
    Delegate<void()> OfferAction;
};

/// Sells an amulet that the player neither owns nor has on loan. In the garden, that one's is free.
class AdvantageOfferHandler : public BaseSituationalOfferHandler {
public:
    bool Handle(const AdvantageOfferHandlerData& data);

private:
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};
};

struct BoosterOfferWindowModelData {
    int OfferId = 0;
    Delegate<void(int offerId)> OnBuy;
};

struct BoosterSelectWindowModelData {
    Tallow::PackageType PackageType{};
};

} // namespace Tallow
