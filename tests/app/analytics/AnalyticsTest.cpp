/*
 * Plays the app through wins, losses, purchases and session ends, then reads back the lines the
 * product, social and attribution files hold. A test prepares the player's data before it starts
 * the app, acts, and lets a frame pass so that waiting events reach the files. The whole history
 * of a network is compared by ExpectInOrder, and what one action adds by Sent. Other tests here
 * swap a config, an asset or a client to see which events are held back, kept for later or
 * refused.
 */
#include "analytics/networks/FileClients.h"
#include "data/config/DataHolder.h"
#include "data/economy/PaymentService.h"
#include "data/resources/LivesUpdater.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/logging/CrashReporter.h"
#include "match3/session/LevelAnalytics.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"

namespace Tallow {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

struct AnalyticsTest : PlayTest {
    static AmplitudeEventsProvider& Product() { return The<AmplitudeEventsProvider>(); }
    static std::filesystem::path Folder() { return Files::DataFolder() / "analytics"; }

    void Win() {
        WinLevel();
        TapThroughWin();
    }
    // The store reports both its readiness and the gold later on, so both are awaited. The gold is
    // noted first, as success means exactly 120 more than before.
    void BuyGold() {
        int gold = The<PlayerProfile>().Gold();
        The<IPaymentService>().Initialize({});
        Await("the store", [] { return The<IPaymentService>().IsInitialized(); });
        The<IPaymentService>().BuyProduct("kvo.tallowmere.pack1");
        Await("the gold", [&] { return The<PlayerProfile>().Gold() == gold + 120; });
    }
    /// What the deed adds to a network's file.
    std::vector<std::string> Sent(const std::function<void()>& deed, const std::string& network = "product") {
        // A frame is played before counting, so that events still waiting from earlier steps are
        // not taken for the deed's own.
        PlayFrame();
        auto before = std::ssize(AnalyticsLines(network));
        deed();
        PlayFrame();
        auto lines = AnalyticsLines(network);
        // This relies on the file only growing: with 7 lines before and 9 after, the last two are
        // returned.
        return {lines.begin() + before, lines.end()};
    }
    /// Each of the beginnings starts a line, one after the other.
    static void ExpectInOrder(const std::string& network, const std::vector<std::string>& beginnings) {
        auto lines = AnalyticsLines(network);
        auto line = lines.begin();
        for (const std::string& beginning : beginnings) {
            // The search goes on from where the last match ended, so other lines may lie between.
            // Stepping past the match makes two equal beginnings need two lines. A failed ASSERT
            // leaves this helper, not the calling test.
            line = std::find_if(line, lines.end(), [&](auto& text) { return text.starts_with(beginning); });
            ASSERT_NE(line++, lines.end()) << "No " << beginning << " in its place among\n"
                                           << Join(lines, "\n");
        }
    }
};

TEST_F(AnalyticsTest, AWinALossAndAPurchaseReachTheThreeFiles) {
    PreparePlayer(1);
    Start(1);
    The<LivesUpdater>().Init();
    Win();
    Restart();
    The<LivesUpdater>().Init();
    LoseLevel();
    // The loss is counted some time after the level ends. Without the wait, the purchase below
    // could be logged before SpendLife, and the order expected further down would not hold.
    Await("the loss to count", [] { return Player().analyticsData.TotalLivesSpend() == 1; });
    The<PlayerProfile>().SpendGold(50, "life");
    EXPECT_EQ(The<Match3LevelsLogger>().TotalGoldSpendOnMatch3, 50);
    // One life of five is missing, so a single refill makes the lives full again, and Get Life
    // reports amount=1.
    Pass(std::chrono::minutes(30));
    Await("a life", [] { return The<PlayerProfile>().IsMaxLives(); });
    BuyGold();
    // Quitting writes the Session End line, the last one expected below.
    Quit();

    // Beginnings that end in "time=" or "lifetime=" stop before a value that depends on the clock.
    // After the restart the session number is 2, and after the win the level is 2.
    ExpectInOrder(
        "product",
        {
            "Start Game session_number=1",
            R"(Tutorial step=9 reason="start")",
            "Tutorial Level Start time_since_launch=0",
            "Level Start level=1 try=0 two_bombs=0 rainbow=0 dynamite=0",
            R"(Tutorial step=9 reason="finish")",
            "Last Level Attempt level=1 count=0",
            "Last Level Attempt Sum level=1 count=0",
            R"(Tutorial Level End method="complete" exit_to_map=true time=)",
            "Start Game session_number=2",
            R"(Tutorial step=13 reason="start")",
            "SpendLife level=2 attempt_number=1 remaining_lives=4",
            R"(Soft Purchase level=2 item="life" purchase_count=1)",
            R"(Get Life source="byTimer" amount=1 sender_id="" receiver_id="")",
            R"(Get Currency source="purchase" count=120 level=2 pack_id="1")",
            R"(Purchase Real purchase_valid=true pack_id=1 bundle_id="kvo.tallowmere.pack1" currency="USD" )"
            R"(usd_price="0.99" payment_number=0 lifetime=)",
            R"(Session End screen="PurchaseMovesWindowModel" session_number=2 level=2 time=)",
        });
    ExpectInOrder("social",
                  {R"(SetUserId id=)",
                   R"(SetUserProperties properties={"lang":"en","facebook_login":"False",)",
                   "fb_mobile_level_achieved fb_level=1", R"(Purchase item_package="kvo.tallowmere.pack1")"});
    ExpectInOrder("attribution", {"SetUserId", "Init", "Start", R"(AchievedLevel1 client_time="17)",
                                  R"(af_purchase af_revenue="0.99" af_currency="USD" )"
                                  R"(af_content_id="kvo.tallowmere.pack1" first_purchase="True")"});
}

// The forbidden name is compared after the scope's prefix is added. "Lobby Open" therefore passes
// in the ordinary scope and is dropped in the cooking event, where it becomes "CookingEvent Lobby
// Open".
TEST_F(AnalyticsTest, AForbiddenNameIsMatchedWithTheKitchensPrefix) {
    UseAsset("Data/DataPacks/config/common/forbiddenAnalyticsEvents.json",
             R"({"ForbiddenEvents": [{"Name": "Big Bank Show"}, {"Name": "CookingEvent Lobby Open"}]})");
    // The two level numbers differ, so the output shows which was used: 12 on the main path, 3 in
    // the cooking event.
    PreparePlayer(
        12, [](auto& player) { player.playerData.SetProperty(GamePropertyNames::CookingEventLevel, 3); });
    Start(12);
    auto send = [] {
        Product().LogOpenBigBangEvent();
        Product().LobbyOpen("auto");
        Product().LogLevelEvent(true, "win", 9, 0);
        Product().LogLevelResourceEvent(1, 2);
    };
    // Four calls leave three lines, as the first call's event is on the forbidden list.
    // ElementsAre also fails on a line too many.
    EXPECT_THAT(Sent(send), ElementsAre(R"(Lobby Open level=12 trigger="auto")",
                                        R"(Level 12 result="win" steps=9 win_extra_moves=0)",
                                        "Level Resource bonus_spent=1 booster_spent=2"));
    // The same four calls now leave two lines. Level Resource bears no prefix in either scope.
    The<Match3ProgressionWrapper>().SetScope(GameScope::CookingEvent);
    EXPECT_THAT(Sent(send), ElementsAre(R"(CookingEvent Level 3 result="win" steps=9 win_extra_moves=0)",
                                        "Level Resource bonus_spent=1 booster_spent=2"));
    EXPECT_THAT(Sent([] { Product().GetSteps(1, 90); }),
                ElementsAre("CookingEvent Get Steps level=3 step_info=1 amount_spent=90"));
    EXPECT_THAT(Sent([] { The<AppsFlyerEventsProvider>().LogAchievedLevelEvent(3); }, "attribution"),
                ElementsAre());
}

TEST_F(AnalyticsTest, EventsThatDecideOrCountForThemselves) {
    PreparePlayer(12);
    Start(12);
    // Of four calls two are written: the second "finish" and the "skip" after it add nothing.
    auto tutorial = [] {
        for (const char* reason : {"start", "finish", "finish", "skip"})
            The<AllAnalytics>().LogTutorialEvent(54, reason);
    };
    EXPECT_THAT(Sent(tutorial),
                ElementsAre(R"(Tutorial step=54 reason="start")", R"(Tutorial step=54 reason="finish")"));
    EXPECT_THAT(AnalyticsLines("social"), Contains(StartsWith("fb_mobile_tutorial_completion")).Times(1));

    // A basket costs a third of 100, logged as the whole number 33. The second currency call
    // writes nothing, though its end type differs. No move was made, so the average is the text
    // "NaN".
    EXPECT_THAT(Sent([] {
                    The<LevelAnalytics>().OnBonusUsed(BonusType::Basket, 4); // three for 100
                    Product().LogLevelCurrencyEvent("exit_menu");
                    Product().LogLevelCurrencyEvent("exit_fail");
                    The<LevelMatchesLogger>().LogEvents("fail");
                }),
                ElementsAre(R"(Game Bonus level=12 bonus_id="Basket" step=4)",
                            R"(Level12Currency amount=33 level=12 end_type="exit_menu")",
                            R"(Game Moves level=12 average="NaN" result="fail")",
                            R"(Game Matches level=12 target=0 other=0 result="fail")"));

    // Items of one kind are added up: the two gold entries, 50 and 20, must come out as 70.
    NewDayAwardData day{{{ContentType::Gold, 0, 50},
                         {ContentType::Bonus, 0, 2},
                         {ContentType::Gold, 0, 20},
                         {ContentType::Lives, 0, 1}}};
    // The award is JSON text inside a parameter, so its quotes and line breaks appear escaped. The
    // raw strings match the backslashes as they stand in the file.
    EXPECT_THAT(
        Sent([&] { Product().LogDayCompleteEvent(day, true); }),
        ElementsAre(AllOf(HasSubstr(R"(\"Gold\": 70,)"), HasSubstr(R"(\"bonus id = Basket\": 2\n})"))));

    // An empty config leaves the broom without a price. That is complained of, and the level's
    // amount stays 0. The complaint has to be announced before the call that raises it.
    DataHolder::Instance().SetData(PaymentConfig());
    Complaints.Expect("Missing payment config from Broom");
    The<Match3LevelsLogger>().AddBonusLevelCurrencyAmount(BonusType::Broom);
    EXPECT_EQ(The<Match3LevelsLogger>().LevelCurrencyAmount(), 0);
}

// Until consent, events are held in memory and not even the folder is made. Consent then releases
// them in the order they happened, the session's end included.
TEST_F(AnalyticsTest, NothingIsWrittenBeforeTheConsentAndNothingIsLost) {
    Start(1);
    LoseFocus();
    EXPECT_FALSE(std::filesystem::exists(Folder()));

    The<IAnalyticsService>().SetEnableAutoLogAppEvents(true);
    PlayFrame();
    ExpectInOrder("product", {"Init", "Start Game", "Session End"});

    // After Anonymize the test event must not reach the file, so "Stop" remains the last
    // attribution line. The social network gets its user properties once more, now without a user
    // id.
    The<IAnalyticsService>().Anonymize();
    The<AppsFlyerEventsProvider>().LogTestEvent();
    PlayFrame();
    EXPECT_EQ(AnalyticsLines("attribution").back(), "Stop");
    EXPECT_THAT(AnalyticsLines("social").back(),
                AllOf(StartsWith("SetUserProperties"), Not(HasSubstr("user_id"))));
}

TEST_F(AnalyticsTest, ABrokenClientAndABlockedFolderCostNeitherAWinNorAPack) {
    // This client throws on an event and on being switched online, but lets itself be switched
    // offline.
    struct Broken : FileProductAnalyticsClient {
        void LogEvent(const std::string&, const EventParameters&) override {
            throw Exception("The client broke");
        }
        void SetOffline(bool isOffline) override {
            if (!isOffline) throw Exception("The client broke");
        }
    };
    PreparePlayer(1);
    // A plain file under the folder's name makes it impossible to create the folder, so writing
    // fails until the file is removed.
    Files::Write(Folder(), "a file in the folder's place");
    Complaints.Expect("Writing analytics");
    Complaints.Expect("The client broke");
    Start(1);
    // The service is registered anew along with the client, so that the next one resolved is built
    // around the broken client. BuildUp hands the new services to the events provider, which
    // exists already and would otherwise keep its old ones.
    Container& services = DIContainerShell::Container();
    services.RegisterSingleton<IProductAnalyticsClient, Broken>();
    services.RegisterSingleton<IAnalyticsService, AnalyticsService>();
    The<IAnalyticsService>().Init();
    services.BuildUp(Product());

    BuyGold();
    Win();

    // With the way free again, the next frame writes what could not be written before: the
    // purchase first, then the level.
    std::filesystem::remove(Folder());
    PlayFrame();
    ExpectInOrder("social", {"Purchase", "fb_mobile_level_achieved"});
    // The networks behind the broken one are still reached.
    EXPECT_THAT(Sent([] { The<IAnalyticsService>().SetEnableAutoLogAppEvents(true); }, "attribution"),
                Contains("Start"));
}

TEST_F(AnalyticsTest, ANetworkWithoutKeysForThisBuildIsRefused) {
    Start();
    // The config holds one key, for Development, while the error names Production as the mode that
    // was looked for.
    NetworkConfig network{NetworkTypes::AppsFlyer, {{11, ConfigurationType::Development}}, true};
    DataHolder::Instance().SetData(AnalyticsConfig{{network}});
    // A service of its own is built here, so the failing Init does not touch the one the running
    // app uses.
    AnalyticsService service;
    DIContainerShell::BuildUp(service);
    EXPECT_THAT([&] { service.Init(); }, testing::ThrowsMessage<NotFoundError>(HasSubstr(
                                             "platform : Android, mode : Production, network : AppsFlyer")));
}

TEST_F(AnalyticsTest, TheUserPropertiesSumUpThePlayer) {
    // Two purchases for 9.98 give the average check of 4.99. The synchronization time is printed
    // as day, month and year without separators, 05032026.
    PreparePlayer(7, [](auto& player) {
        player.offers.SetPurchasesCount(2);
        player.offers.SetPurchasesSum(9.98f);
        player.generalData.SetLastSynchronizationTime(1772668800); // the fifth of March
    });
    Start();
    // The device is changed before the properties are gathered, as they ask it for the connection
    // at that moment.
    DeviceInfo::Current().IsCellular = [] { return true; };
    EXPECT_THAT(
        Sent([] { Product().SetUserProperties(); }),
        Contains(AllOf(HasSubstr(R"("last_session_time":"05032026",)"), HasSubstr(R"("average_check":4.99,)"),
                       HasSubstr(R"("connection_type":"cellular","user_name":)"),
                       HasSubstr(R"("GAID":null})"))));
}

TEST_F(AnalyticsTest, AnErrorReportTellsOfThePlayerAndHisDevice) {
    PreparePlayer(7, [](auto& player) { player.playerData.SetPlayerName("Robin"); });
    Start(7);
    Complaints.Expect("No award");
    // The error is reported without being thrown. The frame after it lets the report reach the
    // folder, whose first file is then read.
    ReportError(std::make_exception_ptr(Exception("No award")), "A test");
    PlayFrame();
    EXPECT_THAT(*Files::Read(*std::filesystem::directory_iterator(CrashReporter::Folder())),
                AllOf(HasSubstr("PlayerName: Robin\n"), HasSubstr("CurrentLevel: 7\n"),
                      testing::ContainsRegex("BuildNumber: [0-9]+\n"),
                      HasSubstr("RegistrationTime: 01/01/2026 00:00:00\n"),
                      HasSubstr("deviceModel: Driver's phone\n"), HasSubstr("systemMemorySize: 1024\n")));
}

} // namespace
} // namespace Tallow
