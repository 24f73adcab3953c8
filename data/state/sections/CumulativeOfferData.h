/*
 * Describes the saved state of the coupon offer: its status, its dates, the coupon counts and what
 * the player has already been shown. Most of it is plain properties that callers set, and
 * ResetValues starts the next round by clearing them and setting the date to wait for.
 */
#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

// Sleep is 0, yet a new section doesn't begin there but as ReadyToActivate. Nothing here checks
// the order of the states.
enum class CumulativeOfferStatus {
    Sleep = 0,
    ReadyToActivate = 1,
    Expired = 2,
    InProgress = 3,
    ReadyToComplete = 4,
    Complete = 5
};
BOOST_DESCRIBE_ENUM(CumulativeOfferStatus, Sleep, ReadyToActivate, Expired, InProgress, ReadyToComplete,
                    Complete)

/// The coupons collected for the coupon offer.
class CumulativeOfferData : public UserData<CumulativeOfferData> {
public:
    USER_PROPERTY(int, NextEventFireTime, _nextEventFireTime)
    USER_PROPERTY(int, OfferTimeLimit, _offerTimeLimit)
    USER_PROPERTY(int, CurrentCouponsCount, _currentCouponsCount)
    USER_PROPERTY(int, CashedCouponsCount, _cashedCouponsCount)
    USER_PROPERTY(int, CashedIntroCouponsCount, _cashedIntroCouponsCount)
    USER_PROPERTY(bool, AlreadyAppeared, _alreadyAppeared)
    USER_PROPERTY(bool, IntroWindowOpened, _introWindowOpened)
    USER_PROPERTY(bool, X2AnimationAlreadyShown, _showX2Animation)
    USER_PROPERTY(Tallow::CumulativeOfferStatus, CumulativeOfferStatus, _cumulativeOfferStatus)
    /// The offer sleeps until that time.
    void ResetValues(int nextEventFireTime);
    // Caps a next date that is still to come and leaves a past one alone.
    void KeepInReach() override;

private:
    // The yes-or-no values are kept as int, though their properties are bool.
    int _nextEventFireTime = 0, _offerTimeLimit = 0, _alreadyAppeared = 0, _introWindowOpened = 0;
    int _currentCouponsCount = 0, _cashedCouponsCount = 0, _cashedIntroCouponsCount = 0, _showX2Animation = 0;
    Tallow::CumulativeOfferStatus _cumulativeOfferStatus = Tallow::CumulativeOfferStatus::ReadyToActivate;
    // A new field must be added to this list too, or code that walks the class description will
    // pass it over.
    BOOST_DESCRIBE_CLASS(CumulativeOfferData, (), (), (),
                         (_nextEventFireTime, _offerTimeLimit, _alreadyAppeared, _introWindowOpened,
                          _currentCouponsCount, _cashedCouponsCount, _cashedIntroCouponsCount,
                          _showX2Animation, _cumulativeOfferStatus))
};

} // namespace Tallow
