#pragma once

#include "data/IDataSynchronizationService.h"
#include "data/progress/LevelProvider.h"
#include "data/resources/PlayerProfile.h"
#include "match3/session/offers/SituationalOfferHandlers.h"
#include "match3/session/start/OpenStartGameWindowCommand.h"

namespace Tallow {

/// Every few lost attempts, offers what the level's designers say it needs. Each offer leads on to the window
/// for another try.
class SituationalOfferService : public Trackable, public IDependent {
public:
    /// Whether an offer has opened. If not, the caller opens the window for another try.
    bool ProcessSituationalOffer(int level);

    /// A level starts, or is lost before any attempt was chosen for an offer.
    void CalculateValues();
    bool IsCanRecalculateValues() const { return OfferAttempt(UserData->generalData, *Progression) == 0; }
    /// Chooses the attempt of the next offer.
    void CalculateConditionals() { SetOfferAttempt(NextOfferAttempt()); }
    void ClearDataFromWin() { SetOfferAttempt(0); }

    void BuyBoostersOffer(int offerId);
    void OpenStartGameWindow() { StartGameWindow->Execute(NoPackage, NoPackage, true); }

private:
    const SituationalOffersConfig& Config();
    bool Offer(const std::string& blockEntity);
    bool OfferBooster(PackageType type);
    int NextOfferAttempt();
    void SetOfferAttempt(int attempt);

    Dependency<ILevelProvider> LevelProvider{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<PlayerProfile> Profile{this};
    Dependency<OpenStartGameWindowCommand> StartGameWindow{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<BoosterOfferHandler> BoosterOffers{this};
    Dependency<BonusOfferHandler> BonusOffers{this};
    Dependency<AdvantageOfferHandler> AdvantageOffers{this};

    std::shared_ptr<const PaymentConfig> _paymentConfig;
};

} // namespace Tallow
