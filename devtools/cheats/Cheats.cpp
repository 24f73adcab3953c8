/*
 * Ties the paths of the tester's menu to the functions that do the work. The table holds plain
 * function pointers, so reading it runs none of them. CheatsMenuController asks for it once when
 * it is created, splits each path at its slashes and hangs the pointer on the last name; a click
 * on that button then calls it. Functions without parameters stand in the table directly, and
 * those that take arguments are wrapped in a lambda that fixes them. A new entry therefore needs a
 * row here and a function declared in the header, but no change to the menu itself.
 */
#include "devtools/cheats/Cheats.h"

#include "town/workers/windows/WorkerWindowsData.h"

namespace Tallow {

// Gives a view of a table that lives as long as the program, so the caller may keep it and has
// nothing to free. The order of the rows decides the order of the buttons: a name takes its place
// in its list when it first occurs. Menu/Debug/InternetOnOff, for example, stands between two
// RateUs rows, yet RateUs is a single button above InternetOnOff, because the later rows find the
// item that the first one made.
std::span<const Cheats::GameMenuCheatItem> Cheats::Items() {
    using enum PackageType;
    using enum BonusGeneratorOfferState;
    // If two rows had the same path, the later method would replace the earlier one. A row whose
    // path is the beginning of another's would never run, since an item with children only opens
    // them. The same last name under different parents is fine: Rainbow occurs under both Booster
    // and Select, and a click is looked up in the list on show. Menu/Resources/Money/Add1000 makes
    // four levels, and as all rows begin with Menu, the first screen has that one button. The
    // lambdas must capture nothing, or they wouldn't convert to the pointer type.
    static constexpr GameMenuCheatItem items[] = {
        {"Menu/Resources/FillLives", AddLives},
        {"Menu/Resources/SpendLive", RemoveLive},
        {"Menu/Resources/SpendBoosters", RemoveBoosters},
        {"Menu/Resources/TimeCheats/Set60", [] { SetRefillTime(60); }},
        {"Menu/Resources/TimeCheats/Set1800", [] { SetRefillTime(1800); }},
        {"Menu/Resources/Money/Add1000", AddMoney},
        {"Menu/Resources/Money/Reset", ResetMoney},
        {"Menu/Resources/Bonuses/Add", AddBonuses},
        {"Menu/Resources/InfinityLives", ActivateInfinityLives},
        {"Menu/Resources/Boosters/Activate/InfiniteBoosterBomb", [] { ActivateInfiniteBooster(TwoBombs); }},
        {"Menu/Resources/Boosters/Activate/InfiniteBoosterRainbow", [] { ActivateInfiniteBooster(Rainbow); }},
        {"Menu/Resources/Boosters/Activate/InfiniteBoosterRetardRainbow",
         [] { ActivateInfiniteBooster(RainbowAndDynamite); }},
        {"Menu/Resources/Boosters/Deactivate/InfiniteBoosterBomb",
         [] { DeactivateInfiniteBooster(TwoBombs); }},
        {"Menu/Resources/Boosters/Deactivate/InfiniteBoosterRainbow",
         [] { DeactivateInfiniteBooster(Rainbow); }},
        {"Menu/Resources/Boosters/Deactivate/InfiniteBoosterRetardRainbow",
         [] { DeactivateInfiniteBooster(RainbowAndDynamite); }},

        {"Menu/Debug/SetLevelAttempt", SetLevelAttempt},
        {"Menu/Debug/PlayerLeveAttempt", SetPlayerLevelAttempt},
        {"Menu/Debug/StartBundle/FirstWindow", ShowStartBundleWindow},
        {"Menu/Debug/StartBundle/OneTime", ShowOneTime},
        {"Menu/Debug/Situational/Booster/TwoBombs", [] { ShowBoosterOfferWindow(TwoBombs); }},
        {"Menu/Debug/Situational/Booster/Rainbow", [] { ShowBoosterOfferWindow(Rainbow); }},
        {"Menu/Debug/Situational/Booster/RainbowAndDynamite",
         [] { ShowBoosterOfferWindow(RainbowAndDynamite); }},
        {"Menu/Debug/Situational/Select/TwoBombs", [] { ShowBoosterSelectWindow(TwoBombs); }},
        {"Menu/Debug/Situational/Select/Rainbow", [] { ShowBoosterSelectWindow(Rainbow); }},
        {"Menu/Debug/Situational/Select/RainbowAndDynamite",
         [] { ShowBoosterSelectWindow(RainbowAndDynamite); }},
        {"Menu/Debug/Situational/Bonus/Test", [] { ShowBonusGeneratorWindow(ActiveOne, 999); }},
        {"Menu/Debug/Situational/Bonus/Test2", [] { ShowBonusGeneratorWindow(ActiveSale, 999); }},
        {"Menu/Debug/Situational/Bonus/Test3", [] { ShowBonusGeneratorWindow(NonActiveOne, 999); }},
        {"Menu/Debug/Situational/Bonus/Tes4", [] { ShowBonusGeneratorWindow(NonActiveSale, 2500); }},
        {"Menu/Debug/RateUs/Reward", ShowRateUsRewardWindow},
        {"Menu/Debug/InternetOnOff", InternetConnectionOnOff},
        {"Menu/Debug/RateUs/Review", ShowRateUsEstimateWindow},
        {"Menu/Debug/RateUs/AwardScreen", ShowRateUsAwardScreen},
        {"Menu/Debug/RateUs/DebugMode", EnableDebugMode},
        {"Menu/Debug/Disable Server Time", EnableServerTime},
        {"Menu/Debug/LevelEvents/Disable Default Group", DisableDefaultGroupEvent},
        {"Menu/Debug/LevelEvents/Disable Custom Group", DisableCustomGroupEvent},
        {"Menu/Debug/Sound", EnableSoundDebug},
        {"Menu/Debug/Enable Proxy Debug", EnableProxy},

        {"Menu/Notifications/InitNotifications", InitNotifications},
        {"Menu/Notifications/EnableNotifications", EnableNotification},
        {"Menu/Notifications/RestoreNotifications", TestRestoreNotifications},

        {"Menu/ClearProfile", ClearProfile},

        {"Menu/Windows/DailyBonus/DailyBonus", ShowDailyBonusWindow},
        {"Menu/Windows/DailyBonus/DailyBonusLasDay", ShowDailyBonusWindowLastDay},
        {"Menu/Windows/NotificationsWindow", ShowNotificationsWindow},
        {"Menu/Windows/ForceFb/FirstWindow", TestForceFirstWindow},
        {"Menu/Windows/ForceFb/SecondWindow", TestForceSecondWindow},
        {"Menu/Windows/ShowNameWindow", ShowNameWindow},
        {"Menu/Windows/BoosterEvent/BoosterEventIntro", ShowBoosterEventIntroWindow},
        {"Menu/Windows/BoosterEvent/BoosterEventRating", ShowBoosterEventRatingWindow},
        {"Menu/Windows/BoosterEvent/BoosterEventAward", ShowBoosterEventAwardWindow},
        {"Menu/Windows/AchievementDone", ShowAchievementDoneWindow},
        {"Menu/Windows/HelpWindow", ShowHelpWindow},
        {"Menu/Windows/TreasureWindow", ShowTimeWindow},
        {"Menu/Windows/WinnersEvent/WinnersEventRating", ShowWinnersEventRatingWindow},

        // No store sells it, and the shop says so.
        {"Menu/Payments/TestPayment", [] { BuyProduct("android.test.purchased"); }},
        {"Menu/Payments/FirstPayment", TestFirstPayment},

        {"Menu/CookingEvent/NextEvent", NextCookingEventPack},
        {"Menu/CookingEvent/PrevEvent", PrevCookingEventPack},
        {"Menu/CookingEvent/SetCurrent", SetCurrentEvent},
        {"Menu/CookingEvent/ResetEvent", ResetCookingEvent},
        {"Menu/CookingEvent/ShowEventScreen", ShowEventScreen},

        {"Menu/Offers/CashVault/ResetProgress", ResetCashVaultProgress},
        {"Menu/Offers/CashVault/Add500Coins", [] { AddToCashVault(500); }},
        {"Menu/Offers/CashVault/Add3000Coins", [] { AddToCashVault(3000); }},
        {"Menu/Offers/CashVault/Subtract500Coins", [] { AddToCashVault(-500); }},
        {"Menu/Offers/CumulativeOffer/Add/Add1Coupons", [] { AddCoupons(1); }},
        {"Menu/Offers/CumulativeOffer/Add/Add2Coupons", [] { AddCoupons(2); }},
        {"Menu/Offers/CumulativeOffer/Add/Add6Coupons", [] { AddCoupons(6); }},
        {"Menu/Offers/CumulativeOffer/Add/Add7Coupons", [] { AddCoupons(7); }},
        {"Menu/Offers/CumulativeOffer/Add/Add8Coupons", [] { AddCoupons(8); }},
        {"Menu/Offers/CumulativeOffer/Add/Add9Coupons", [] { AddCoupons(9); }},

        {"Menu/Decorations/SetDefault", [] { SetDecor(0); }},
        {"Menu/Decorations/SetFirstSkin", [] { SetDecor(1); }},
        {"Menu/Decorations/SetSecondSkin", [] { SetDecor(2); }},

        {"Menu/Integrations/CrashReports/ThrowException", CrashReportThrowException},
        {"Menu/Integrations/Appsflyer/TestEvent", AppsflyerTestEvent},
    };
    // The span takes its length from the array, so a new row needs no count to be kept in step.
    // The array is static because the span only points at the rows: with a local one the caller
    // would read storage that is gone.
    return items;
}

} // namespace Tallow
