/*
 * Declares a section of counters, some for the running session and others that run on across
 * sessions, with a payment tier derived from purchases. The counters are changed from outside
 * through their properties, while the tier has only a getter and moves with the packages given to
 * `UpdatePaymentTir`. `UpdateData` zeroes the session's part, and `Clear` resets all but the
 * payment figures.
 */
#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

// Enough for a reference parameter; the full type is needed only where `UpdatePaymentTir` reads
// the price and id.
struct Package;

/// Counters of what the player does, and how much he pays.
class AnalyticsData : public UserData<AnalyticsData> {
public:
    // Of one session.
    USER_PROPERTY(int, GetBonusCounter, _getBonusCounter)
    USER_PROPERTY(int, SessionGamesCount, _sessionGamesCount)
    USER_PROPERTY(int, CurrencyGetGame, _currencyGetGame)
    USER_PROPERTY(int, CurrencyOtherGet, _currencyOtherGet)
    USER_PROPERTY(int, CurrencyPurchased, _currencyPurchased)
    USER_PROPERTY(int, CurrencySpendExtraMoves, _currencySpendExtraMoves)
    USER_PROPERTY(int, CurrencySpentBoosters, _currencySpentBoosters)
    USER_PROPERTY(int, CurrencySpentOthers, _currencySpentOthers)
    // Of the profile's whole life.
    USER_PROPERTY(int, BankShowCounter, _bankShowCounter)
    USER_PROPERTY(int, BuyBonusCounter, _buyBonusCounter)
    USER_PROPERTY(int, BuyLivesCounter, _buyLivesCounter)
    USER_PROPERTY(int, DayliBonusCounter, _dayliBonusCounter)
    USER_PROPERTY(int, OneTimeShow, _oneTimeShow)
    USER_PROPERTY(int, FirstLoadingTime, _firstLoadingTime)
    USER_PROPERTY(int, SoftPurchaseCount, _softPurchaseCount)
    USER_PROPERTY(int, RealPurchaseCount, _realPurchaseCount)
    USER_PROPERTY(int, GetBonusesFromGenerator, getBonusesFromGenerator)
    USER_PROPERTY(int, BoosterPurchaseCounter, boosterPurchaseCounter)
    USER_PROPERTY(int, ActivateGeneratorsCount, activateGeneratorsCount)
    USER_PROPERTY(int, ActivateAdvantageCount, activateAdvantageCount)
    USER_PROPERTY(int, ActivateX2Count, activateX2Count)
    USER_PROPERTY(int, AttemptExitCount, attemptExitCount)
    USER_PROPERTY(int, CurrencyAllGet, _currencyAllGet)
    USER_PROPERTY(int, CurrencyAllPurchased, _currencyAllPurchased)
    USER_PROPERTY(int, CurrencyAllSpend, _currencyAllSpend)
    USER_PROPERTY(int, TotalLivesSpend, _totalLivesSpend)
    int LivesAllGet() const { return _livesAllGet; }
    /// Written with the section's next change.
    void SetLivesAllGet(int count) { _livesAllGet = count; }
    /// 0 none, 1 middle, 2 high; never goes down.
    int PaymentTir() const { return _paymentTir; }

    /// A purchase was made.
    void UpdatePaymentTir(const Package& package);
    /// A session begins.
    void UpdateData();
    // The tier, the count of cheap purchases and the highest price survive, with or without
    // `oblivion`.
    void Clear(bool oblivion) override;

private:
    // These run on across sessions: `UpdateData` leaves them alone.
    int _bankShowCounter = 0, _buyBonusCounter = 0, _buyLivesCounter = 0, _dayliBonusCounter = 0;
    // Zeroed by `UpdateData`, as are the four declared next; a new counter of a session has to be
    // added to the list there too.
    int _getBonusCounter = 0, _sessionGamesCount = 0, _currencyGetGame = 0, _currencyOtherGet = 0;
    int _currencyPurchased = 0, _currencySpendExtraMoves = 0, _currencySpentBoosters = 0,
        _currencySpentOthers = 0;
    int _oneTimeShow = 0, _firstLoadingTime = 0, _softPurchaseCount = 0, _realPurchaseCount = 0;
    int getBonusesFromGenerator = 0, boosterPurchaseCounter = 0, activateGeneratorsCount = 0;
    int activateAdvantageCount = 0, activateX2Count = 0, attemptExitCount = 0;
    int _currencyAllGet = 0, _livesAllGet = 0, _currencyAllPurchased = 0, _currencyAllSpend = 0,
        _totalLivesSpend = 0;
    // A price above 29.9 gives 2 at once, even from 0; a price of 10 gives 1, unless the package
    // is an excluded one.
    int _paymentTir = 0;
    float _maxPurchasedPrice = 0;
    // Purchases priced below 2, counted while the tier is 0. The third brings the tier to 1; if
    // its package is excluded, the next one that isn't does.
    int _minPurchaseCount = 0;

    // Describes the fields by name. A new field has to be added here too, or code that walks the
    // description won't see it.
    BOOST_DESCRIBE_CLASS(AnalyticsData, (), (), (),
                         (_bankShowCounter, _buyBonusCounter, _buyLivesCounter, _dayliBonusCounter,
                          _getBonusCounter, _sessionGamesCount, _currencyGetGame, _currencyOtherGet,
                          _currencyPurchased, _currencySpendExtraMoves, _currencySpentBoosters,
                          _currencySpentOthers, _oneTimeShow, _firstLoadingTime, _softPurchaseCount,
                          _realPurchaseCount, getBonusesFromGenerator, boosterPurchaseCounter,
                          activateGeneratorsCount, activateAdvantageCount, activateX2Count, attemptExitCount,
                          _currencyAllGet, _livesAllGet, _currencyAllPurchased, _currencyAllSpend,
                          _totalLivesSpend, _paymentTir, _maxPurchasedPrice, _minPurchaseCount))
};

} // namespace Tallow
