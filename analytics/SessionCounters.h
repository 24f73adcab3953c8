#pragma once
#include "data/economy/PaymentConfig.h"
#include "data/state/UserDataContainer.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// Counts the levels of a session, and what the running level has cost in gold.
class Match3LevelsLogger : public IDependent {
public:
    // Of the session.
    int FailCount = 0, WinCount = 0, ReplayCount = 0;
    int CurrencyStart = 0, LivesStart = 0;
    // Of the level.
    int TotalGoldSpendOnMatch3 = 0, PurchasedMoves = 0;
    bool SendLevelCurrencyEvent = false; // it was sent

    /// A session begins.
    void UpdateValues();
    /// A level is started from its window. Its boosters, priced before, stay counted.
    void ResetValues();
    const std::vector<int>& GetLevels() const { return _levels; }
    void SetLevels(int level) { _levels.push_back(level); }
    /// Counts a shuffle, and gives its number in the session.
    int ReshuffleNumber() { return ++_reshuffleNumber; }

    // The shop's price of one piece is added. A price that is missing is reported, and adds nothing.
    void AddBoostersLevelCurrencyAmount(PackageType packageType);
    void AddBonusLevelCurrencyAmount(BonusType type);
    void AddPurchaseMovesLevelCurrencyAmount(int amount) { _levelCurrencyAmount += amount; }
    /// Takes the sum: it begins again at 0.
    int LevelCurrencyAmount() { return std::exchange(_levelCurrencyAmount, 0); }

private:
    void AddOnePiece(int price, int count) { _levelCurrencyAmount += count == 0 ? 0 : price / count; }

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    std::vector<int> _levels;
    int _levelCurrencyAmount = 0, _reshuffleNumber = 0;
};

/// The decorations that the player got in this session, each once.
class DecorationLogger {
public:
    const std::vector<int>& SessionDecorations() const { return _sessionDecorations; }
    void AddSessionDecorId(int id);
    void ClearData() { _sessionDecorations.clear(); }

private:
    std::vector<int> _sessionDecorations;
};

} // namespace Tallow
