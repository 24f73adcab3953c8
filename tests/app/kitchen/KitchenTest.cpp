/*
 * Plays the cooking event from its icon in the town through ten cups and their awards to the
 * farewell window. PrepareEvent sets the event up, while FollowEvent and MoveEnd rewrite the
 * server's config during the game. An event ends either because Pass lets its time go by or
 * because MoveEnd pulls the end back, and both ways must lead home to one farewell. Tests that
 * loop over cases call UseDataFolder first, so that no case inherits the player of the one before.
 */
#include "data/events/CookingEventProvider.h"
#include "data/resources/PlayerProfile.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "framework/timers/TimerManager.h"
#include "match3/session/IOfferTriggers.h"
#include "platform/core/FrameLoop.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/driver/Savings.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/Travel.h"
#include "tests/driver/VisitDeeds.h"
#include "ui/loading/LoadingScreenViews.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

using namespace KitchenDeeds;

namespace {

struct KitchenTest : PlayTest {
    void EnterTownWithEvent() {
        PrepareEvent(*this);
        EnterTown();
        PlayThroughTown();
    }
    /// Without a gap.
    static void FollowEvent() {
        ServerConfig config = The<ServerConfigProvider>().ServerConfig();
        auto& events = config.data->cookingEvent->events;
        // A copy, so the running event keeps its own times while the next one is made from it.
        auto next = events.at(EventId);
        // The exchange returns the old end as the new start and moves the end on by one length. If
        // the event ends at T, the next one runs from T to T + EventLength.
        next.start = std::exchange(next.end, next.end + EventLength);
        events[EventId + 1] = next;
        The<ServerConfigProvider>().SetConfig(config);
    }
    static void MoveEnd(std::chrono::hours by) {
        ServerConfig config = The<ServerConfigProvider>().ServerConfig();
        config.data->cookingEvent->events[EventId].end += by;
        The<ServerConfigProvider>().SetConfig(config);
    }
    // Compares the whole list, so the farewell counts only when no other window is open with it.
    static bool IsFinishing() {
        return OpenWindows() == std::vector<std::string>{"CookingEventFinishWindowModel"};
    }

    // After a lost or abandoned cup the game offers another try. Closing that window must lead
    // back to the kitchen and not to the town.
    void DeclineAnotherTry() {
        AwaitWindow<StartGameWindowModel>();
        CloseWindow();
        AwaitScene(SceneType::CookingEvent);
    }

    /// Each costs a life and leads back to the same cup; then he looks in at the town.
    void LoseAndExit(int step) {
        const int gold = Gold(), lives = The<PlayerProfile>().Lives();
        StartStep(*this, step);
        EXPECT_FALSE(Sees("Locker")); // the hammers go by the town's level
        LoseLevel();
        Tap("PurchaseMovesWindow/Leave");
        if (Sees("BoosterWarning")) Tap("PurchaseMovesWindow/Leave"); // the blasts are at stake here too
        DeclineAnotherTry();

        StartStep(*this, step);
        // The worst move keeps the level from being won, yet it is a real move, so leaving
        // afterwards costs a life.
        Play(*QuillEngine::AutoPlayer(Board()).ChooseWorst());
        Await("the move", [&] { return Board().spentMoves > 0 && IsPlayable(); });
        LevelDeeds::TapExit(*this);
        Tap("ExitWindow/Leave");
        DeclineAnotherTry();
        // Six seconds give a wrongly granted award time to appear before the checks below say that
        // there is none.
        PlayFor(6);
        EXPECT_TRUE(Sees(Format("Cup{0}/Border", step)));
        EXPECT_FALSE(Sees("CookingEventAwardsScreenView"));
        EXPECT_EQ(Gold(), gold);
        // One life went with the lost level and one with the exit.
        EXPECT_EQ(The<PlayerProfile>().Lives(), lives - 2);

        // Neither the cup before nor the one after may be started. For step 4 these are Cup3 and
        // Cup5.
        for (int other : {step - 1, step + 1}) Tap(Format("Cup{0}", other));
        EXPECT_THAT(OpenWindows(), testing::IsEmpty());
        Tap("ExitButton");
        PlayThroughTown();
        Tap("CookingEventIconView");
        EXPECT_EQ(TextOf("CookingEventIntroWindow/Ok"), "Continue");
        Tap("CookingEventIntroWindow/Ok");
        AwaitScene(SceneType::CookingEvent);
    }

    /// What only the town's own levels move.
    static std::string TownsProgress() {
        const UserDataContainer& player = Player();
        return Format(
            "level {0}, try {1}, {2} coins in the box, {3} coupons in the book", player.playerData.GetLevel(),
            player.playerData.GetProperty(GamePropertyNames::LastLevelAttempt),
            player.cashVaultData.CurrentCoinsCount(), player.cumulativeOfferData.CurrentCouponsCount());
    }
};

// Takes the place of the real triggers and only counts the calls, so that the test can prove that
// kitchen levels never ask for an offer.
struct CountedOfferTriggers : IOfferTriggers {
    int Checks = 0;
    void CheckStartBundleTriggers(bool, int) override { ++Checks; }
};

} // namespace

TEST_F(KitchenTest, TenLevelsBringThreeAwardsAndAWishAndLeaveTheTownAsItWas) {
    // Both start with something in them, so a change in either direction would show in
    // TownsProgress.
    PreparePlayer(MinLevel, [](UserDataContainer& player) {
        Savings::FillBox(player, 100);
        Savings::FillBook(player, 2);
    });
    constexpr int HardStep = 4;
    // The hard step keeps its real board, because LoseAndExit has to lose there and then make a
    // move without winning.
    for (int step = 1; step <= 10; ++step)
        if (step != HardStep) UseQuickBoard(*this, step);
    Sandbox();
    BootIntoTown();
    PlayThroughTown();
    DIContainerShell::Container().RegisterSingleton<IOfferTriggers, CountedOfferTriggers>();
    const int eventId = The<CookingEventProvider>().CurrentEventId();
    const std::string town = TownsProgress();
    EnterKitchen(*this);

    std::vector<int> awards;
    for (int step = 1; step <= 10; ++step) {
        // Ends in the kitchen again at the same cup, so the step can then be started and won as
        // usual.
        if (step == HardStep) LoseAndExit(step);
        StartStep(*this, step);
        WinLevel();
        if (step == 1) AwaitStep("ClearSpecials"); // the town's first level has no such show
        TapThroughWin();
        // Taken after the win has been tapped through, so the level's own coins are left out and
        // only the cup's award is measured.
        const int gold = Gold();
        FinishStep(*this, step);
        if (Gold() != gold) awards.push_back(Gold() - gold);
    }
    TapThroughScreen(*this, "CookingEventScreenView");
    PlayUpTo<CookingEventFinishWindowModel>();
    Tap("CookingEventFinishWindow/Ok");
    PlayThroughTown();

    // Steps that bring no gold add nothing to the list, so ten steps leave three entries.
    EXPECT_THAT(awards, testing::ElementsAre(40, 70, 150));
    EXPECT_TRUE(Player().cookingEventData.IsFinished(eventId));
    EXPECT_FALSE(Sees("CookingEventIconView"));
    EXPECT_EQ(TownsProgress(), town);
    // The cast is to a reference and throws if the container still gives out another class, so a
    // zero can't come from the wrong object.
    EXPECT_EQ(dynamic_cast<CountedOfferTriggers&>(The<IOfferTriggers>()).Checks, 0);
}

TEST_F(KitchenTest, NeitherTheEndOfTheTimeNorTheExitTakesAStepsAwardAway) {
    EnterTownWithEvent();
    const int gold = Gold();
    EnterKitchenAt(*this, 4, true);
    AwaitShown("Cup3/Teapot");
    // The time runs out while the teapot is still being shown, and the exit is tapped at once. The
    // award must come all the same, and the farewell only after it.
    Pass(EventLength);
    TapAt(PointOf("ExitButton"));
    AwaitShown("CookingEventAwardsScreenView");
    PlayFor(3);
    TapThroughScreen(*this, "CookingEventAwardsScreenView");
    EXPECT_EQ(Gold(), gold + 40); // the town has gifts of its own
    PlayUpTo<CookingEventFinishWindowModel>();
    EXPECT_TRUE(Player().cookingEventData.IsFinished(EventId));
}

TEST_F(KitchenTest, AGameClosedBeforeAnAwardIsTakenGivesItLaterAndOnce) {
    for (const bool comesBack : {true, false}) {
        UseDataFolder(Format("comes back {0}", comesBack));
        EnterTownWithEvent();
        FollowEvent();
        int gold = Gold();
        EnterKitchenAt(*this, 11, true);
        AwaitShown("CookingEventAwardsScreenView");
        // Saved while the award is on the screen but not yet taken, so the next start finds a
        // player who is still owed it.
        Player().SaveData(UserDataContainer::OnlyChanged);
        Kill();

        EnterTown();
        PlayThroughTown();
        // Coming back to the town alone pays nothing; the award waits for the kitchen or for the
        // end of the event.
        EXPECT_EQ(Gold(), gold);
        if (comesBack) {
            EnterKitchen(*this);
            TapThroughScreen(*this, "CookingEventAwardsScreenView");
            TapThroughScreen(*this, "CookingEventScreenView");
        } else {
            Pass(EventLength);
        }
        PlayUpTo<CookingEventFinishWindowModel>();
        EXPECT_EQ(Gold(), gold + 150);
        PlayThroughTown();
        // If he took the award in the kitchen, no time has passed and the old event is still the
        // current one. Otherwise its time is over and the following event has taken its place.
        EXPECT_EQ(The<CookingEventProvider>().CurrentEventId(), comesBack ? EventId : EventId + 1);
        EXPECT_EQ(Sees("CookingEventIconView"), !comesBack) << "the next event begins after the farewell";
    }
}

TEST_F(KitchenTest, TheWishIsOneThatHeHasNotHadOrAnyOnceHeHasHadAll) {
    // With wishes 1 to 49 used, only 50 is left and must be chosen. With all 50 used, any of them
    // will do.
    for (const int used : {49, 50}) {
        UseDataFolder(Format("used {0}", used));
        EnterTownWithEvent();
        for (int wish = 1; wish <= used; ++wish) {
            // Each wish gets a finished event of its own, with ids from 101 up to 150.
            Player().cookingEventData.StartEvent(100 + wish, 0);
            Player().cookingEventData.SetWishId(100 + wish, wish);
            Player().cookingEventData.FinishEvent(100 + wish);
        }
        EnterKitchenAt(*this, 11, true);
        AwaitShown("CookingEventAwardsScreenView");
        for (int tap = 0; tap < 2; ++tap) {
            PlayFor(3);
            TapTheSky();
        }
        AwaitShown("GoldPanel/Icon"); // for the coins alone: the HUD doesn't return
        TapThroughScreen(*this, "CookingEventAwardsScreenView");
        // The front of the list is taken as the wish just given, and its text must be the one on
        // the screen.
        const int wish = Player().cookingEventData.GetUsedWishes().front();
        EXPECT_TRUE(used == 50 || wish == 50) << wish;
        EXPECT_EQ(TextOf("Wish"),
                  LocalizationExtensions::Localize(Format("fortune_cookies_prediction_{0}", wish)));
    }
}

TEST_F(KitchenTest, TheVaseTheRulesTheBankAndTheLivesGiveTheTableBack) {
    EnterTownWithEvent();
    // Lives are taken away before the visit, since the plus on the lives panel is to offer new
    // ones later.
    The<PlayerProfile>().AddLives(-3, LifeTargetTypes::Game);
    EnterKitchen(*this);
    Tap("Vase");
    TapThroughScreen(*this, "CookingEventCookieView");
    Tap("InfoButton");
    AwaitWindow<CookingEventInfoWindowModel>();
    CloseWindow();
    Tap("SettingsButton");
    AwaitWindow<SettingsWindowModel>();
    CloseWindow();
    Tap("GoldPanel/Plus");
    AwaitWindow<BankWindowModel>();
    CloseWindow();
    Tap("LivesPanel/Plus");
    AwaitWindow<AddLifesWindowModel>();
    CloseWindow();
    // The cup comes last: it opens only if everything tapped before has let go of the table.
    Tap("Cup1");
    AwaitWindow<StartEventLevelWindowModel>();
}

TEST_F(KitchenTest, TheEndOfTheTimeInTheTownClosesTheDoorAndSaysFarewellOnce) {
    EnterTownWithEvent();
    Tap("CookingEventIconView");
    AwaitWindow<CookingEventIntroWindowModel>();
    Pass(EventLength);
    Await("the farewell alone", IsFinishing);
    CloseWindow();
    AwaitNoWindow();
    EXPECT_TRUE(Sight::Named("CookingEventIconView").empty());

    Quit();
    EnterTown();
    PlayThroughTown([&] { return IsFinishing() || IsTownFree(); });
    EXPECT_FALSE(IsFinishing());
    // Even a direct request for the intro window must leave the town free once the event is over.
    The<IOpenWindowCommand>().Execute<CookingEventIntroWindowModel>();
    AwaitTown();
    EXPECT_THAT(OpenWindows(), testing::IsEmpty());
}

TEST_F(KitchenTest, WhoComesBackToAnEndIsThankedOnlyIfHeWasThere) {
    for (const bool wasThere : {false, true}) {
        UseDataFolder(Format("was there {0}", wasThere));
        EnterTownWithEvent();
        FollowEvent();
        if (wasThere) {
            EnterKitchen(*this);
            Tap("ExitButton");
            PlayThroughTown();
        }
        Player().SaveData(UserDataContainer::OnlyChanged);
        Kill();
        Pass(EventLength);
        EnterTown();
        // While the crowd holds its subscriptions the farewell gives way to it. Clearing the
        // vector ends them, and the next visit has room.
        std::vector<Subscription> others = VisitDeeds::Crowd();
        PlayThroughTown([&] { return IsFinishing() || IsTownFree(); });
        EXPECT_FALSE(IsFinishing()) << "it can wait";
        others.clear();
        Travel::Revisit(*this);
        PlayThroughTown([&] { return IsFinishing() || IsTownFree(); });
        EXPECT_EQ(IsFinishing(), wasThere);
        PlayThroughTown();
        // The event is finished in either case; having been there only decides whether the window
        // is shown.
        EXPECT_TRUE(Player().cookingEventData.IsFinished(EventId));
        EXPECT_EQ(The<CookingEventProvider>().CurrentEventId(), EventId + 1);
        AwaitShown("CookingEventIconView");
    }
}

TEST_F(KitchenTest, WhoIsOnHisWayToTheKitchenAtItsEndIsLedHomeAndThankedThere) {
    EnterTownWithEvent();
    Tap("CookingEventIconView");
    AwaitWindow<CookingEventIntroWindowModel>();
    Tap("CookingEventIntroWindow/Ok");
    Await("the postcard", &LoadingScreenViewsRoot::IsCovering);
    // The end comes while the postcard covers the change of scene, too late to stop the journey.
    // He therefore arrives in the kitchen first and is then taken back to the town.
    MoveEnd(-EventLength);
    const Subscription ticks = FrameLoop::On( // the frame of his arrival is among them
        FramePhase::Updates, [] { The<TimerManager>().OnSecondTick.Raise(); });
    AwaitScene(SceneType::CookingEvent);
    AwaitScene(SceneType::Map);
    PlayThroughTown(IsFinishing);
    EXPECT_TRUE(IsFinishing());
}

TEST_F(KitchenTest, TheEndMayMoveWhileThePlayerLooksOn) {
    constexpr std::chrono::hours Hour(1);
    EnterTownWithEvent();
    Tap("CookingEventIconView");
    AwaitWindow<CookingEventIntroWindowModel>();
    // With L for the event's length, the end moves to L + 1 hour and L passes, so an hour is left.
    // It then moves to L + 2 hours and one more passes, which again leaves an hour. Taking that
    // hour away ends the event at once, and the kitchen sends him home.
    MoveEnd(Hour);
    Pass(EventLength);
    PlayFor(2);
    EXPECT_EQ(OpenWindows(), std::vector<std::string>{"CookingEventIntroWindowModel"});
    Tap("CookingEventIntroWindow/Ok");
    AwaitScene(SceneType::CookingEvent);
    MoveEnd(Hour);
    Pass(Hour);
    PlayFor(2);
    EXPECT_TRUE(Sees("Cup1"));
    MoveEnd(-Hour);
    AwaitScene(SceneType::Map);
    PlayThroughTown(IsFinishing);
    EXPECT_TRUE(IsFinishing());

    UseDataFolder("another player");
    EnterTownWithEvent();
    MoveEnd(-EventLength);
    Await("the farewell in the town", IsFinishing);
}

} // namespace Tallow
