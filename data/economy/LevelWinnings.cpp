/*
 * Keeps what a won level owes the player in a saved record and pays it out part by part. Promise
 * writes the record, and each payment clears its part with Take before granting it. Settle pays
 * what is left, moves the level line on and saves.
 */
#include "data/economy/LevelWinnings.h"

#include "data/economy/SpecialRewardUtils.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Numbers.h"

namespace Tallow {

void LevelWinnings::Promise(const WonLevel& level) {
    Saved().SetUnpaid(level);
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

void LevelWinnings::PromiseCoins(int coins, int gold) {
    WonLevel level = Saved().Unpaid();
    level.Gold = gold;
    // A kitchen level adds nothing to the savings: 300 coins give 300 in the town and 0 in the
    // kitchen. The other parts of the promise stay as they were.
    level.Savings = level.IsKitchen ? 0 : coins;
    Promise(level);
}

int LevelWinnings::Take(int WonLevel::* part) {
    WonLevel level = Saved().Unpaid();
    // Clearing the part is what makes it be paid once: with Gold at 50 the first call returns 50
    // and stores 0, and the next one returns 0.
    const int owed = std::exchange(level.*part, 0);
    if (owed != 0) Saved().SetUnpaid(level);
    return owed;
}

void LevelWinnings::PayCoins() {
    const int gold = Take(&WonLevel::Gold);
    if (gold == 0) return;
    AnalyticsData& totals = UserData->analyticsData;
    totals.SetCurrencyGetGame(LimitedSum(totals.CurrencyGetGame(), gold));
    totals.SetCurrencyAllGet(LimitedSum(totals.CurrencyAllGet(), gold));
    GrantGold(gold);
}

void LevelWinnings::PayExtraCoins() {
    if (const int coins = Take(&WonLevel::ExtraCoins)) GrantGold(coins);
}

void LevelWinnings::PayPresent() {
    // Must come before Take, so that a present put off stays owed.
    if (ServerTime::IsAwaited()) return; // some of it lasts for a time: the town pays it
    const int level = Take(&WonLevel::PresentLevel);
    const auto present = level > 0 ? SpecialRewardUtils::GetRewardFromLevel(level) : std::nullopt;
    if (!present) return;
    for (const PackageContent& item : present->Content)
        Guarded("An item of a present", [&] { Content->AddContent(item); });
}

void LevelWinnings::Pay() {
    // No entry depends on the success of another.
    Guarded("The coins of a win", [this] { PayCoins(); });
    Guarded("The extra coins of a win", [this] { PayExtraCoins(); });
    Guarded("The present of a win", [this] { PayPresent(); });
    Guarded("The savings of a win", [this] {
        if (const int coins = Take(&WonLevel::Savings)) Vault->AddCoins(coins);
    });
}

void LevelWinnings::MoveOn() {
    const bool isKitchen = Saved().Unpaid().IsKitchen;
    // The level number also marks the win as open. Once it is 0, a second Settle moves nothing on.
    const int level = Take(&WonLevel::Level);
    if (level == 0) return;
    Match3ProgressionStrategy& line =
        isKitchen ? static_cast<Match3ProgressionStrategy&>(*KitchenLevels) : *TownLevels;
    // Completes the level only if the line still stands at it: with 12 won and the line already at
    // 13, nothing happens.
    if (line.GetLastLevel() == level) line.OnLevelCompleted();
}

void LevelWinnings::Settle() {
    Pay();
    MoveOn();
    UserData->SaveData(UserDataContainer::OnlyChanged);
}

} // namespace Tallow
