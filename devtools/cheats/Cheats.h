#pragma once
#include "data/economy/PackageContent.h"
#include "devtools/checkpoints/ICheckpointSynchronizer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/DebugBuild.h"

namespace Tallow {

enum class BonusGeneratorOfferState;

/// What a tester can do to the running game.
namespace Cheats {

/// An entry of the menu. Its path is a list of names: the last one is its button's, the others lead there.
struct GameMenuCheatItem {
    std::string_view MenuItem;
    void (*Method)();
};

/// All entries in their order.
std::span<const GameMenuCheatItem> Items();

/// The service as it is now. Nobody keeps it: the next operation may act in another scene.
template <class T>
Reference<T> The() {
    return DIContainerShell::Container().Resolve<T>();
}
/// The scene's checkpoints, if there are any of that kind.
template <class T>
T* CheckpointSynchronizer() {
    const auto found = DIContainerShell::Container().TryResolve<ICheckpointSynchronizer>();
    return found ? dynamic_cast<T*>(found->Get()) : nullptr;
}

// What the player owns: PlayerCheats.cpp
void AddLives(), RemoveLive(), RemoveBoosters(), AddMoney(), ResetMoney(), AddBonuses();
void ActivateInfinityLives();
void SetRefillTime(int seconds);
void ActivateInfiniteBooster(PackageType booster);
void DeactivateInfiniteBooster(PackageType booster);
void SetLevelAttempt(), SetPlayerLevelAttempt();
void BuyProduct(const std::string& productId);
void TestFirstPayment();
/// He begins as a new player, with a new account.
void ClearProfile();

// The same, and then the game starts anew with it
void ResetCashVaultProgress();
/// As far as it has room for them.
void AddToCashVault(int coins);
void AddCoupons(int count);
/// All decorations so far are his, in that skin.
void SetDecor(int skinIndex);

// Windows and screens with made-up data: WindowCheats.cpp
void ShowStartBundleWindow(), ShowOneTime();
void ShowBoosterOfferWindow(PackageType booster);
void ShowBoosterSelectWindow(PackageType booster);
void ShowBonusGeneratorWindow(BonusGeneratorOfferState state, int price);
void ShowRateUsRewardWindow(), ShowRateUsEstimateWindow(), ShowRateUsAwardScreen();
void ShowDailyBonusWindow(), ShowDailyBonusWindowLastDay();
void ShowNotificationsWindow(), TestForceFirstWindow(), TestForceSecondWindow(), ShowNameWindow();
void ShowBoosterEventIntroWindow(), ShowBoosterEventRatingWindow(), ShowBoosterEventAwardWindow();
void ShowAchievementDoneWindow(), ShowHelpWindow(), ShowTimeWindow(), ShowWinnersEventRatingWindow();
void ShowEventScreen();

// The game's workings: SystemCheats.cpp
void InternetConnectionOnOff(), EnableDebugMode(), EnableServerTime(), EnableSoundDebug(), EnableProxy();
void DisableDefaultGroupEvent(), DisableCustomGroupEvent();
void InitNotifications(), EnableNotification(), TestRestoreNotifications();
void CrashReportThrowException(), AppsflyerTestEvent();

// Which cooking event is played: KitchenCheats.cpp
void NextCookingEventPack(), PrevCookingEventPack(), SetCurrentEvent(), ResetCookingEvent();

} // namespace Cheats
} // namespace Tallow
