/*
 * Presses the testers' cheat menu by finger and types into the console, and checks the effect of
 * each entry on the player, the windows or the scene. Press opens folders, taps an entry and
 * remembers its path; Unpressed compares these paths with the menu's own list, so a new entry
 * without a check here fails the long test. That test runs in phases whose order matters: simple
 * changes first, then windows, the shop, entries that restart the game, the kitchen, and last the
 * one that replaces the player. The shorter tests cover the console, skipped level events and a
 * build without cheats.
 */
#include "devtools/cheats/Cheats.h"
#include "analytics/notifications/NotificationController.h"
#include "data/economy/CashVaultProvider.h"
#include "data/events/CookingEventProvider.h"
#include "data/resources/PlayerProfile.h"
#include "framework/core/ServerTime.h"
#include "framework/logging/CrashReporter.h"
#include "platform/core/Preferences.h"
#include "server/api/Credentials.h"
#include "server/transport/SharedStaticData.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/Savings.h"
#include "tests/driver/TestSandbox.h"
#include "town/dialogues/DialogueViews.h"
#include "town/events/LevelEventsCheat.h"
#include "ui/awards/BaseAwardScreenView.h"

#include <SDL_keycode.h>

namespace Tallow {
namespace {

using testing::IsEmpty;

constexpr int Level = 28; // has the kitchen and a contest

// Debug mode is switched on before the player is prepared, and the destructor switches it off
// again because the flag is static and the next test would inherit it.
struct CheatsTest : PlayTest {
    CheatsTest() {
        DebugBuild::Set(true);
        PreparePlayer(Level);
        Sandbox();
        Complaints.Allow("Start Waiting"); // how testers' requests begin
    }
    ~CheatsTest() override { DebugBuild::Set(false); }

    /// From the welcome screen, or from the start.
    void EnterFreeTown() {
        BootIntoTown();
        PlayThroughTown();
    }
    void CloseMenu() {
        // An empty _openFolder means that the menu is closed, and then there is nothing to tap.
        // The name must be cleared along with the tap, or the next Press would take the folder for
        // open.
        if (!_openFolder.empty()) TapText("<<");
        _openFolder.clear();
    }
    /// The folder stays open for the next.
    void Press(const std::string& path) {
        // For "Menu/Resources/Money/Add1000" the folder is "Menu/Resources/Money" and the entry
        // "Add1000". A path needs at least one slash, as the entry is cut out from behind it.
        const std::string folder = path.substr(0, path.rfind('/'));
        if (folder != _openFolder) {
            CloseMenu();
            // Folders are opened one by one from the top, since a name can only be tapped once its
            // parent shows it.
            for (const std::string& name : Split(folder, '/')) TapText(name);
            _openFolder = folder;
        }
        TapText(path.substr(folder.size() + 1));
        // insert gives false for a path that is already there, so pressing the same entry twice in
        // a test is reported as a mistake in its tables.
        EXPECT_TRUE(_pressed.insert(path).second) << path;
    }
    std::vector<std::string> Unpressed() const {
        std::vector<std::string> paths;
        // The menu's own list is the measure, not the tables below, so an entry that nobody tests
        // shows up here.
        for (const auto& item : Cheats::Items())
            if (!_pressed.contains(std::string(item.MenuItem))) paths.emplace_back(item.MenuItem);
        return paths;
    }

    /// Closes whatever is open, until the town takes the finger.
    void LeaveToTown() {
        if (Sees("HelpWindowView/Frame/Back")) Tap("HelpWindowView/Frame/Back");
        if (Sees("Frame/Close")) CloseWindow();
        // A free town is not enough: a window or an award screen may still lie over it, so both
        // must be gone before the next entry is pressed.
        PlayThroughTown([this] {
            return IsTownFree() && OpenWindows().empty() && !Scenes::FindComponent<BaseAwardScreenView>();
        });
    }
    static int Property(const char* name) { return Player().playerData.GetProperty(name); }

private:
    std::string _openFolder; // "Menu/Resources"
    std::set<std::string> _pressed;
};

/// An entry, and what shows that it has done its work.
struct Deed {
    std::string Path;
    std::function<bool()> HasHappened;
};

} // namespace

TEST_F(CheatsTest, AFingerPressesAllEntriesOfTheMenu) {
    // The quick map replaces the level before the town is entered, so the level played halfway
    // through is won in little time.
    UseLevel(QuickWin::Map, Level);
    EnterFreeTown();
    // Old reports are removed, because the end of the test expects exactly the two that it causes
    // itself.
    std::filesystem::remove_all(CrashReporter::Folder());

    UserDataContainer& player = Player();
    // Gold and baskets are compared with these amounts, so the checks don't depend on what the
    // player starts with.
    const int gold = Gold(), baskets = player.bonusesData.GetBonusCount(BonusType::Basket);
    const auto isEndless = [&](int booster) { return player.boostersData.IsBoosterInfinite(booster); };
    using enum LevelEventType;
    // The order is part of the checks. SpendLive brings the lives to 4 before FillLives brings
    // them back to 5, Add1000 is compared with the old gold before Reset clears it, and each
    // endless booster is activated before it is deactivated.
    const Deed changes[] = {
        {"Menu/Resources/SpendLive", [] { return Property(GamePropertyNames::LivesCount) == 4; }},
        {"Menu/Resources/FillLives", [] { return Property(GamePropertyNames::LivesCount) == 5; }},
        {"Menu/Resources/SpendBoosters", [&] { return player.boostersData.GetCountPackages(0) == 0; }},
        {"Menu/Resources/InfinityLives", [] { return Property(GamePropertyNames::InfinityLivesEnd) > 0; }},
        {"Menu/Resources/TimeCheats/Set60", [] { return The<PlayerProfile>().RefillLifeTime() == 60; }},
        {"Menu/Resources/TimeCheats/Set1800", [] { return The<PlayerProfile>().RefillLifeTime() == 1800; }},
        {"Menu/Resources/Money/Add1000", [&] { return Gold() == gold + 1000; }},
        {"Menu/Resources/Money/Reset", [] { return Gold() == 0; }},
        {"Menu/Resources/Bonuses/Add",
         [&] { return player.bonusesData.GetBonusCount(BonusType::Basket) == baskets + 10; }},
        {"Menu/Resources/Boosters/Activate/InfiniteBoosterBomb", [&] { return isEndless(0); }},
        {"Menu/Resources/Boosters/Activate/InfiniteBoosterRainbow", [&] { return isEndless(1); }},
        {"Menu/Resources/Boosters/Activate/InfiniteBoosterRetardRainbow", [&] { return isEndless(2); }},
        {"Menu/Resources/Boosters/Deactivate/InfiniteBoosterBomb", [&] { return !isEndless(0); }},
        {"Menu/Resources/Boosters/Deactivate/InfiniteBoosterRainbow", [&] { return !isEndless(1); }},
        {"Menu/Resources/Boosters/Deactivate/InfiniteBoosterRetardRainbow", [&] { return !isEndless(2); }},
        {"Menu/Debug/SetLevelAttempt", [&] { return player.generalData.AttemptFromLevel == 3; }},
        {"Menu/Debug/PlayerLeveAttempt", [] { return Property(GamePropertyNames::LastLevelAttempt) == 3; }},
        {"Menu/Debug/InternetOnOff", [] { return true; }},      // does nothing
        {"Menu/Debug/Enable Proxy Debug", [] { return true; }}, // the device has no proxy
        {"Menu/Debug/Disable Server Time", [] { return ServerTime::IsDisableServerTime(); }},
        {"Menu/Debug/Sound", [] { return Preferences::GetInt("SoundDebugAction") == 1; }},
        {"Menu/Debug/LevelEvents/Disable Default Group",
         [] {
             // Both halves are needed: Dialogue must be in the disabled group and OpenAmulet must
             // not, so disabling simply everything would fail.
             return LevelEventsCheat::ContainsDisabledGroup(Dialogue) &&
                    !LevelEventsCheat::ContainsDisabledGroup(OpenAmulet);
         }},
        {"Menu/Debug/LevelEvents/Disable Custom Group",
         [] { return LevelEventsCheat::ContainsDisabledGroup(RateUsLevelEvent); }},
        {"Menu/Debug/RateUs/DebugMode", [] { return SharedStaticData::DebugRateUsFlow; }},
        {"Menu/Notifications/InitNotifications",
         [] { return The<NotificationController>().IsInitialized(); }},
        {"Menu/Notifications/EnableNotifications", [&] { return player.generalData.ActivateNotification(); }},
        {"Menu/Notifications/RestoreNotifications",
         [] { return std::filesystem::exists(Files::DataFolder() / "notifications.json"); }},
        {"Menu/Integrations/Appsflyer/TestEvent",
         [] { return AnalyticsLines("attribution").back().starts_with("TestEvent"); }},
    };
    for (const Deed& deed : changes) {
        Press(deed.Path);
        // Checked right after the tap, without a wait, so these entries must do their work at
        // once.
        EXPECT_TRUE(deed.HasHappened()) << deed.Path;
    }

    // A level is played, and what follows acts on another town.
    CloseMenu();
    StartLevelFromTown();
    // The menu belongs to the town and must not be seen during a level.
    EXPECT_FALSE(Reads("Menu"));
    WinLevel();
    TapThroughWin();
    PlayThroughTown();

    // Paths are written exactly as the menu has them, "Tes4" and "DailyBonusLasDay" included,
    // because Press finds an entry by its text and Unpressed compares the whole path.
    const std::pair<const char*, std::string_view> windows[] = {
        {"Menu/Debug/StartBundle/FirstWindow", WindowOf<StartBundleOfferWindowModel>::Name},
        {"Menu/Debug/StartBundle/OneTime", WindowOf<OneTimeStartBundleWindowModel>::Name},
        {"Menu/Debug/Situational/Booster/TwoBombs", WindowOf<BoosterOfferWindowModel>::Name},
        {"Menu/Debug/Situational/Booster/Rainbow", WindowOf<BoosterOfferWindowModel>::Name},
        {"Menu/Debug/Situational/Booster/RainbowAndDynamite", WindowOf<BoosterOfferWindowModel>::Name},
        {"Menu/Debug/Situational/Select/TwoBombs", WindowOf<BoosterSelectWindowModel>::Name},
        {"Menu/Debug/Situational/Select/Rainbow", WindowOf<BoosterSelectWindowModel>::Name},
        {"Menu/Debug/Situational/Select/RainbowAndDynamite", WindowOf<BoosterSelectWindowModel>::Name},
        {"Menu/Debug/Situational/Bonus/Test", WindowOf<BonusGeneratorWindowModel>::Name},
        {"Menu/Debug/Situational/Bonus/Test2", WindowOf<BonusGeneratorWindowModel>::Name},
        {"Menu/Debug/Situational/Bonus/Test3", WindowOf<BonusGeneratorWindowModel>::Name},
        {"Menu/Debug/Situational/Bonus/Tes4", WindowOf<BonusGeneratorWindowModel>::Name},
        {"Menu/Debug/RateUs/Reward", WindowOf<RateUsWindowRewardModel>::Name},
        {"Menu/Debug/RateUs/Review", WindowOf<RateUsEstimateWindowModel>::Name},
        {"Menu/Windows/DailyBonus/DailyBonus", WindowOf<DailyBonusWindowModel>::Name},
        {"Menu/Windows/DailyBonus/DailyBonusLasDay", WindowOf<DailyBonusWindowModel>::Name},
        {"Menu/Windows/NotificationsWindow", WindowOf<EnableNotificationWindowModel>::Name},
        {"Menu/Windows/ForceFb/FirstWindow", WindowOf<ForceFbWindowModel>::Name},
        {"Menu/Windows/ForceFb/SecondWindow", WindowOf<ForceFbConfirmWindowModel>::Name},
        {"Menu/Windows/ShowNameWindow", WindowOf<UserNameWindowModel>::Name},
        {"Menu/Windows/BoosterEvent/BoosterEventIntro", WindowOf<BoosterEventIntroWindowModel>::Name},
        {"Menu/Windows/BoosterEvent/BoosterEventRating", WindowOf<FakeBoosterEventRatingWindowModel>::Name},
        {"Menu/Windows/AchievementDone", WindowOf<AchievementsDoneWindowModel>::Name},
        {"Menu/Windows/HelpWindow", WindowOf<HelpWindowModel>::Name},
        {"Menu/Windows/TreasureWindow", WindowOf<TreasureWindowModel>::Name},
        {"Menu/Windows/WinnersEvent/WinnersEventRating", WindowOf<FakeWinnersEventRatingWindowModel>::Name},
    };
    for (const auto& [path, window] : windows) {
        Press(path);
        // The menu is closed before the window is looked at, so it neither covers the window nor
        // counts among its flaws.
        CloseMenu();
        AwaitWindow(window);
        EXPECT_THAT(Sight::Flaws(), IsEmpty()) << path;
        LeaveToTown();
    }
    // These entries show award screens and not windows, so they are awaited by the name of what is
    // shown.
    const std::pair<const char*, const char*> screens[] = {
        {"Menu/Debug/RateUs/AwardScreen", "RateUsAwardScreenView"},
        {"Menu/Windows/BoosterEvent/BoosterEventAward", "RatingAwardScreenView"},
        {"Menu/CookingEvent/ShowEventScreen", "CookingEventAwardsScreenView"},
    };
    for (const auto& [path, screen] : screens) {
        Press(path);
        CloseMenu();
        AwaitShown(screen);
        LeaveToTown();
    }

    // The shop
    const int goldBefore = Gold();
    // The payment may take some frames, so the gold is awaited here, unlike the direct changes
    // above.
    Press("Menu/Payments/FirstPayment");
    Await("the gold", [&] { return Gold() == goldBefore + 120; });
    Complaints.Expect("android.test.purchased fail, product not found");
    Press("Menu/Payments/TestPayment");
    // The failed purchase must not stay behind as a started transaction.
    EXPECT_FALSE(player.paymentsData.ContainsStartedTransactionId(-1));

    // What the game starts anew with
    const auto coupons = [&](int count) {
        // The inner function is called long after this one has returned, so it keeps its own copy
        // of count. player outlives the table and is held by reference.
        return Deed{Format("Menu/Offers/CumulativeOffer/Add/Add{0}Coupons", count),
                    [&player, count] { return player.cumulativeOfferData.CurrentCouponsCount() == count; }};
    };
    const auto vaultHolds = [&](int coins) {
        return [&player, coins] { return player.cashVaultData.CurrentCoinsCount() == coins; };
    };
    const auto wears = [&](int skin) {
        return
            [&player, skin] { return player.decorationSkinsData.GetSkin("gardenbed_decoration_1") == skin; };
    };
    // The vault starts empty, so its four steps can be foretold: 500, back to 0, the maximum after
    // adding 3000, and 0 again after the reset.
    Savings::FillBox(player, 0);
    const Deed restarts[] = {
        {"Menu/Offers/CashVault/Add500Coins", vaultHolds(500)},
        {"Menu/Offers/CashVault/Subtract500Coins", vaultHolds(0)},
        {"Menu/Offers/CashVault/Add3000Coins", vaultHolds(The<CashVaultProvider>().MaxValue())},
        {"Menu/Offers/CashVault/ResetProgress", vaultHolds(0)},
        coupons(1),
        coupons(2),
        coupons(6),
        coupons(7),
        coupons(8),
        coupons(9),
        {"Menu/Decorations/SetFirstSkin", wears(1)},
        {"Menu/Decorations/SetSecondSkin", wears(2)},
        {"Menu/Decorations/SetDefault", wears(0)},
    };
    for (const Deed& deed : restarts) {
        // Each coupon entry is checked for its own number: Add2Coupons must show 2 and not 3,
        // although Add1Coupons came before it. So the book is emptied before each press.
        Savings::FillBook(player, 0);
        Press(deed.Path);
        EXPECT_TRUE(deed.HasHappened()) << deed.Path;
        // Each of these entries sends the game back to the Welcome scene. The effect is checked
        // before that, and the town has to be entered again before the next press.
        AwaitScene(SceneType::Welcome);
        CloseMenu();
        EnterFreeTown();
    }

    // In the kitchen
    KitchenDeeds::EnterKitchen(*this);
    const auto& events = The<CookingEventProvider>();
    const int event = events.CurrentEventId();
    // Step 4 gives ResetEvent something to undo; from step 1 its check would pass without any
    // work.
    player.playerData.SetProperty(GamePropertyNames::CookingEventLevel, 4);
    // NextEvent has to come before PrevEvent, which is checked by the return to the event noted
    // above.
    const Deed choices[] = {
        {"Menu/CookingEvent/NextEvent", [&] { return events.CurrentEventId() != event; }},
        {"Menu/CookingEvent/PrevEvent", [&] { return events.CurrentEventId() == event; }},
        {"Menu/CookingEvent/SetCurrent", [&] { return events.FakeEventId == -1; }},
        {"Menu/CookingEvent/ResetEvent", [] { return Property(GamePropertyNames::CookingEventLevel) == 1; }},
    };
    for (const Deed& deed : choices) {
        // A scene of the same type follows, so waiting for the type alone could be satisfied by
        // the old kitchen. The handle turns false when that scene is destroyed, and only then is
        // the new one awaited.
        const Handle<Scene> kitchen = &Scenes::Active();
        Press(deed.Path);
        Await("the kitchen to be left", [&] { return !kitchen; });
        AwaitScene(SceneType::CookingEvent);
        EXPECT_TRUE(deed.HasHappened()) << deed.Path;
    }
    CloseMenu();
    Tap("ExitButton");
    PlayThroughTown();

    Complaints.Expect("test exception please ignore");
    Press("Menu/Integrations/CrashReports/ThrowException");
    const int user = The<CredentialsService>().GetCurrentUserId();
    // Comes last in the menu because it replaces the player on whom the other checks rest.
    Press("Menu/ClearProfile");
    Await("another player", [&] {
        const int now = The<CredentialsService>().GetCurrentUserId();
        // 0 stands between the two players, while no user is known yet, and must not be taken for
        // the new one.
        return now != 0 && now != user;
    });
    EXPECT_EQ(player.playerData.GetLevel(), 1);
    EXPECT_TRUE(IsTownFree());
    EXPECT_THAT(Unpressed(), IsEmpty());

    std::vector<std::string> reports;
    for (const auto& file : std::filesystem::directory_iterator(CrashReporter::Folder()))
        reports.push_back(*Files::Read(file));
    using testing::HasSubstr;
    // Exactly two reports, from the failed purchase and the thrown exception. Their order is left
    // open because a directory is listed in no fixed order.
    EXPECT_THAT(reports, testing::UnorderedElementsAre(HasSubstr("test exception please ignore"),
                                                       HasSubstr("android.test.purchased fail")));
}

TEST_F(CheatsTest, TheConsoleTellsWhatWentWrongAndLeadsBackToTheFirstLevel) {
    EnterFreeTown();
    Tap("Console/Open");
    EXPECT_TRUE(Reads("setLevel NUMBER: "));
    // Refused lines come first: a word for a number, a level below 1, an argument too many and an
    // unknown command. The valid setLevel 30 is last, so the level read after the loop is its
    // work.
    const std::pair<const char*, const char*> lines[] = {
        {"setLevel ten", "setLevel failed: "},
        {"setLevel 0", "levels begin with 1"},
        {"clear all", "takes no argument"},
        {"dance", "no such command"},
        {"clear", "clear: done"},
        {"setLevel 30", "setLevel: done"},
    };
    for (const auto& [line, answer] : lines) {
        Type("Console/Line", line);
        PressKey(SDLK_RETURN);
        // The message adds the whole console text, since the expected answer alone wouldn't tell
        // what was said instead.
        EXPECT_TRUE(Reads(answer)) << line << "\n" << TextOf("Console/Answers");
    }
    EXPECT_EQ(Player().playerData.GetLevel(), 30);

    Type("Console/Line", "resetProgress");
    PressKey(SDLK_RETURN);
    AwaitScene(SceneType::Welcome);
    EXPECT_EQ(Player().playerData.GetLevel(), 1);
}

TEST_F(CheatsTest, AVisitWithoutTheSkippedLevelEventsIsFreeAtOnce) {
    // Replaces the level 28 player of the constructor, because level 9 has a dialogue that can be
    // skipped.
    PreparePlayer(9); // where Hazel has something to say
    // Set before the town is entered, as the level events begin with the visit.
    LevelEventsCheat::Instance()->IsDefaultGroupSkipped = true;
    EnterTown();
    bool hasSpoken = false;
    PlayThroughTown([&] {
        // Remembered over the whole visit. A look at the end alone would miss a dialogue that had
        // opened and closed in between.
        hasSpoken |= Scenes::FindComponent<BaseDialogueView>() != nullptr;
        return IsTownFree();
    });
    EXPECT_FALSE(hasSpoken);
}

TEST_F(CheatsTest, PlayersHaveNeitherMenuNorConsole) {
    // The constructor has made this a debug build, so it is undone before the town opens and could
    // build the menu.
    DebugBuild::Set(false);
    OpenTown();
    EXPECT_THAT(Sight::Named("CheatsMenu"), IsEmpty());
    EXPECT_FALSE(Reads("Menu"));
}

} // namespace Tallow
