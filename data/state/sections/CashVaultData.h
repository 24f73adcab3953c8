/*
 * Describes the saved state of the coin vault: its status, its next event and three coin counts
 * waiting for display. The icon and progress bar counts each work with a flag, which caching a
 * count sets to 0 and showing it sets to 1.
 */
#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

// A new vault is Locked and ResetValues leads to Sleep. No rule here limits which state may follow
// which, so callers must keep the order.
enum class CashVaultStatus {
    Locked = 0,
    ReadyToActivate = 1,
    Sleep = 2,
    GetMinCount = 3,
    GetMaxCount = 4,
    InProgress = 5,
    Complete = 6
};
BOOST_DESCRIBE_ENUM(CashVaultStatus, Locked, ReadyToActivate, Sleep, GetMinCount, GetMaxCount, InProgress,
                    Complete)

/// The coins saved in the vault. A count that is cached for an animation stays until that has been shown.
class CashVaultData : public UserData<CashVaultData> {
public:
    bool IconCoinsCollected() const { return _iconCoinsCollected == 1; }
    bool ProgressBarActivated() const { return _progressBarActivated == 1; }
    USER_PROPERTY(bool, AlreadyAppeared, _alreadyAppeared)
    USER_PROPERTY(int, CurrentCoinsCount, _currentCoinsCount)
    USER_PROPERTY(Tallow::CashVaultStatus, CashVaultStatus, _cashVaultStatus)
    USER_PROPERTY(int, NextEventFireTime, _nextEventFireTime)

    int CashedIconCoinsCount() const { return _cashedIconCoinsCount; }
    // Ignored while a count is waiting. Otherwise the icon coins become uncollected again.
    void SetCashedIconCoinsCount(int count);
    int CashedIntroCoinsCount() const { return _cashedIntroCoinsCount; }
    // Also ignored while a count is waiting, but touches no flag.
    void SetCashedIntroCoinsCount(int count);
    int CashedProgressBarCoinsCount() const { return _cashedProgressBarCoinsCount; }
    void SetCashedProgressBarCoinsCount(int count);

    void CollectIconCoins(bool isCollected);
    void ActivateProgressBar(bool isActivated);
    /// The vault sleeps until the next event, in so many seconds.
    void ResetValues(int eventInterval);
    void KeepInReach() override;

private:
    // An empty slot. It is not 0, because a cached count of 0 must still block later ones.
    static constexpr int None = -1;
    // The first two start at 1, so a new vault has nothing left to show.
    int _iconCoinsCollected = 1, _progressBarActivated = 1, _alreadyAppeared = 0, _currentCoinsCount = 0;
    int _cashedIconCoinsCount = None, _cashedIntroCoinsCount = None, _cashedProgressBarCoinsCount = None;
    int _nextEventFireTime = 0;
    Tallow::CashVaultStatus _cashVaultStatus = Tallow::CashVaultStatus::Locked;
    // A field that is missing from this list can't be seen by code that walks the class
    // description.
    BOOST_DESCRIBE_CLASS(CashVaultData, (), (), (),
                         (_iconCoinsCollected, _progressBarActivated, _alreadyAppeared, _currentCoinsCount,
                          _cashedIconCoinsCount, _cashedIntroCoinsCount, _cashedProgressBarCoinsCount,
                          _nextEventFireTime, _cashVaultStatus))
};

} // namespace Tallow
