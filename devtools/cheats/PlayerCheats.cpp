/*
 * Changes the player's data through the game's services and containers, and looks them up anew at
 * each call. Some operations end there; those for the cash vault, coupons and decorations finish
 * with StartAnew, so their change has to be made before it. Clearing the profile runs as a task,
 * since it waits for a new sign-in.
 */
#include "data/economy/CashVaultProvider.h"
#include "data/economy/CumulativeOfferProvider.h"
#include "data/economy/GameContentService.h"
#include "data/economy/PaymentService.h"
#include "data/resources/DecorSkinsContainer.h"
#include "data/resources/PlayerProfile.h"
#include "devtools/cheats/Cheats.h"
#include "devtools/checkpoints/LoadWelcomeSceneWithLevelHackCommand.h"
#include "server/auth/StartupAuthorizationService.h"

namespace Tallow::Cheats {

// ---- Lives and gold ----

static constexpr int TenMinutes = 600;

/// A counter shows what it is told, and nobody tells it of a value that is set outright.
static void ShowLivesAndGold() { The<PlayerProfile>()->Init(); }

void AddLives() {
    The<PlayerProfile>()->SetLives(5);
    ShowLivesAndGold();
}

void RemoveLive() { The<PlayerProfile>()->SpendLive(); }

void SetRefillTime(int seconds) { The<PlayerProfile>()->UpdateRefillLifeTimeOffset(seconds); }

void ActivateInfinityLives() {
    // Count carries the length here, 600 seconds, whereas an endless booster has its length in
    // Duration.
    The<IGameContentService>()->AddContent({.Type = ContentType::InfinityLives, .Count = TenMinutes});
}

void AddMoney() {
    The<IGameContentService>()->AddContentWithSource({.Type = ContentType::Gold, .Count = 1000}, "cheats");
}

void ResetMoney() {
    The<PlayerProfile>()->SetGold(0);
    ShowLivesAndGold();
}

// ---- Boosters and bonuses ----

void RemoveBoosters() { The<UserDataContainer>()->boostersData.SpendBoosters(); }

void ActivateInfiniteBooster(PackageType booster) {
    The<IGameContentService>()->AddContent(
        {.Type = ContentType::Booster, .Id = int(booster), .Duration = TenMinutes});
}

void DeactivateInfiniteBooster(PackageType booster) {
    The<UserDataContainer>()->boostersData.ResetBoosterTimer(int(booster));
}

void AddBonuses() {
    using enum BuildingType;
    // Only these four buildings get bonuses, ten each; another one would have to be listed here.
    for (BuildingType building : {Gardenbed, PoultryYard, Livestock, Mill})
        The<UserDataContainer>()->bonusesData.AddBonus(building, 10);
}

// ---- Attempts: from the third on the game makes offers ----

static constexpr int ThirdAttempt = 3;

void SetLevelAttempt() { The<UserDataContainer>()->generalData.AttemptFromLevel = ThirdAttempt; }

void SetPlayerLevelAttempt() {
    The<UserDataContainer>()->playerData.SetProperty(GamePropertyNames::LastLevelAttempt, ThirdAttempt);
}

// ---- Purchases ----

void BuyProduct(const std::string& productId) { The<IPaymentService>()->BuyProduct(productId); }

void TestFirstPayment() { BuyProduct(The<IPaymentService>()->PaymentConfig().Packages.front().BundleId); }

// ---- What the town shows from its start on ----

static void StartAnew() { AppScope().Run(LoadWelcomeSceneWithLevelHackCommand().ExecuteAsync(nullptr)); }

void ResetCashVaultProgress() {
    CashVaultData& vault = The<UserDataContainer>()->cashVaultData;
    vault.ResetValues(The<CashVaultProvider>()->EventInterval());
    vault.SetNextEventFireTime(0);
    StartAnew();
}

void AddToCashVault(int coins) {
    const auto vault = The<CashVaultProvider>();
    // Dividing first keeps the total near the amount asked for: 500 at a Count of 3 is passed as
    // 166, and 166 times 3 is 498. The division drops the fraction, for negative amounts too, and
    // the max keeps a Count of 0 from dividing by zero.
    vault->AddCoins(coins / std::max(vault->Count(), 1)); // it multiplies what is won
    StartAnew();
}

void AddCoupons(int count) {
    The<CumulativeOfferProvider>()->UpdateCouponsCountWithCheat(count);
    StartAnew();
}

void SetDecor(int skinIndex) {
    const auto player = The<UserDataContainer>();
    // At level 12 a decoration of level 12 gets the skin, and one of level 13 is passed over.
    for (const auto& [name, decoration] : The<DecorSkinsContainer>()->DecorSkinsData())
        if (decoration.Level <= player->playerData.GetLevel())
            player->decorationSkinsData.AddSkin(name, skinIndex);
    StartAnew();
}

// ---- The player ----

static Task<> ForgetPlayer() {
    const auto player = The<UserDataContainer>();
    // The old data goes first, so a sign-in that fails below leaves the player cleared.
    player->ClearData(false);
    try {
        The<CredentialsService>()->DeleteFromClearProfile();
        // The old credentials have to be gone by now, or the sign-in could find the old account
        // again. UpdateData runs only if it succeeds.
        co_await The<StartupAuthorizationService>()->Initialize();
        player->UpdateData();
    } catch (...) {
        Log().Error("Can't clear the profile", std::current_exception());
    }
}

void ClearProfile() { AppScope().Run(ForgetPlayer()); }

} // namespace Tallow::Cheats
