/*
 * Holds coin counts back until they have been shown and puts the vault to sleep between events. A
 * count goes only into an empty slot, so the first one stays until CollectIconCoins or
 * ActivateProgressBar empties it.
 */
#include "data/state/sections/CashVaultData.h"

#include "data/config/packs/CashVaultConfig.h"
#include "data/state/sections/Dates.h"

namespace Tallow {

void CashVaultData::SetCashedIconCoinsCount(int count) {
    if (_cashedIconCoinsCount != None) return;
    _iconCoinsCollected = 0;
    Store(_cashedIconCoinsCount, count);
}

void CashVaultData::SetCashedIntroCoinsCount(int count) {
    if (_cashedIntroCoinsCount == None) Store(_cashedIntroCoinsCount, count);
}

void CashVaultData::SetCashedProgressBarCoinsCount(int count) {
    if (_cashedProgressBarCoinsCount != None) return;
    _progressBarActivated = 0;
    Store(_cashedProgressBarCoinsCount, count);
}

void CashVaultData::CollectIconCoins(bool isCollected) {
    if (isCollected) _cashedIconCoinsCount = None;
    Store(_iconCoinsCollected, isCollected);
}

void CashVaultData::ActivateProgressBar(bool isActivated) {
    // One activation frees both the intro and the progress bar slot, while passing false leaves
    // the counts alone.
    if (isActivated) _cashedIntroCoinsCount = _cashedProgressBarCoinsCount = None;
    Store(_progressBarActivated, isActivated);
}

void CashVaultData::ResetValues(int eventInterval) {
    Reset();
    _nextEventFireTime = ServerTime::In(eventInterval);
    Store(_cashVaultStatus, Tallow::CashVaultStatus::Sleep);
}

void CashVaultData::KeepInReach() {
    // Only a date still to come is capped, at now plus the configured interval. One that has
    // passed stays as it is.
    if (_nextEventFireTime > ServerTime::ToUnixTimeSeconds())
        Limit(_nextEventFireTime, LatestEnd(&CashVaultConfig::eventInterval));
}

} // namespace Tallow
