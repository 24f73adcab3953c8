/*
 * Checks how the player on the device and the copy on the server keep up with each other: after
 * lost or damaged saves, wins, purchases, weeks offline and a change of server. A test changes the
 * gold or the level, lets a synchronization run, and reads the sandbox's copy. Several tests make
 * runs overlap on purpose by holding a request, so that a change or a second call falls into the
 * middle of one. What counts then is that the latest state arrives in the end.
 */
#include "data/economy/PaymentService.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Preferences.h"
#include "platform/system/NativeDialog.h"
#include "server/transport/DefaultServerSettings.h"
#include "tests/app/server/ServerTest.h"
#include "tests/driver/Travel.h"

namespace Tallow {

struct CloudCopyTest : ServerTest {};

TEST_F(CloudCopyTest, ATownComesBackFromTheServer) {
    Open();
    // The name has letters beyond ASCII, among them a four-byte one, which have to survive the way
    // up and back.
    Player().playerData.SetPlayerName("Zoë 🌻");
    Player().playerData.SetProperty(GamePropertyNames::Level, 2);
    SaveGold(777);
    EXPECT_EQ(Sandbox().CopyOf(UserId()).at_pointer("/playerData/playerName"), "Zoë 🌻");
    Kill();
    Sandbox().Kill();
    for (const auto& file : std::filesystem::directory_iterator(Files::DataFolder()))
        if (file.path().filename().string().starts_with("preferences")) std::filesystem::remove(file);
    // Preferences are static and would go on with what they had read, so they must notice that the
    // files are gone. The assertion below makes sure that the town can come from nowhere but the
    // server.
    Preferences::Reload();
    ASSERT_FALSE(Preferences::HasKey("playerData"));

    Sandbox().Start();
    Open();
    EXPECT_EQ(Player().playerData.GetLevel(), 2);
    EXPECT_EQ(Gold(), 777);
    EXPECT_EQ(Player().playerData.PlayerName(), "Zoë 🌻");
}

TEST_F(CloudCopyTest, WhereBothSavesAreDamagedTheServersCopyComesFirst) {
    const auto damageBoth = [this](std::string_view lost) {
        // The app quits first, so that it does not save over the damage. Both files lose the same
        // word, so neither can replace the other. A bare byte 1 is not allowed inside a JSON
        // string, which makes the text invalid at that place.
        Quit();
        for (const char* name : {"preferences.json", "preferences.earlier.json"}) {
            const auto file = Files::DataFolder() / name;
            Files::Write(file, Replace(*Files::Read(file), lost, "\x01"));
        }
        Complaints.Expect("preferences are damaged");
        Preferences::Reload();
    };
    PreparePlayer(7);
    Open();
    SaveGold(777);
    damageBoth("properties");
    Open();
    EXPECT_EQ(Player().playerData.GetLevel(), 7);
    EXPECT_EQ(Gold(), 777);
    EXPECT_FALSE(NativeDialog::Current());

    // From here on there is no server to help. Damage to another section leaves the level at 7,
    // while damage to "properties", which holds the level, sends him back to 1.
    Device.StartsOffline = true;
    damageBoth("cookingEventData");
    Open();
    EXPECT_EQ(Player().playerData.GetLevel(), 7) << "what can be read stays";

    damageBoth("properties");
    // Boot is used instead of Open, because the dialog has to be answered before the welcome scene
    // can be awaited.
    Boot();
    Await("the news", [] { return NativeDialog::Current() != nullptr; });
    EXPECT_THAT(NativeDialog::Current()->Message(), testing::HasSubstr(Files::DataFolder().string()));
    Answer("OK");
    AwaitWelcome();
    EXPECT_EQ(Player().playerData.GetLevel(), 1);
    Open();
    EXPECT_FALSE(NativeDialog::Current()) << "he is told once";
}

TEST_F(CloudCopyTest, AWinIsUploaded) {
    PreparePlayer(1);
    BootIntoTown();
    Travel::ToLevel(1);
    WinLevel();
    TapThroughWin();
    // Winning level 1 makes 2 the player's level, and that is the value to look for in the copy.
    Await("the win to be uploaded",
          [&] { return Sandbox().CopyOf(UserId()).at_pointer("/playerData/properties/level") == 2; });
}

TEST_F(CloudCopyTest, APurchaseIsUploaded) {
    Open();
    int gold = Gold();
    The<IPaymentService>().Initialize(nullptr);
    Await("the store", [] { return The<IPaymentService>().IsInitialized(); });
    The<IPaymentService>().BuyProduct(The<IPaymentService>().PaymentConfig().Packages.front().BundleId);
    // The size of the package does not matter here: any amount above the old one proves the
    // upload.
    Await("the gold to be uploaded", [&] { return GoldInCloud() > gold; });
}

TEST_F(CloudCopyTest, WeeksOfflineAreUploaded) {
    Open();
    int userId = UserId(), requests = Sandbox().CountOf("");
    Device.StartsOffline = true;
    Open();
    SaveGold(901);
    Quit();
    Pass(std::chrono::weeks(6));
    // No request was made since the count was taken, so the 901 lay on the device alone for all
    // six weeks.
    EXPECT_EQ(Sandbox().CountOf(""), requests);

    Device.StartsOffline = false;
    Open();
    // The id from before the pause is used, so an upload under a new player's id would not pass.
    EXPECT_EQ(GoldInCloud(userId), 901);
}

TEST_F(CloudCopyTest, TheServerSetsTheClock) {
    DateTime date = Clock::UtcNow();
    Clock::SetDate(date + std::chrono::days(30));
    Open();
    EXPECT_LT(ServerTime::UtcNow(), date + std::chrono::minutes(1));
    // A session measured from the device's date on one side and the server's on the other would be
    // about 30 days long, or negative.
    EXPECT_THAT(Player().generalData.GetSessionTime(), testing::AllOf(testing::Ge(0), testing::Lt(60)));

    DataGetResponse copy = Finish(The<DataGetAuthV2Api>().Execute());
    Pass(std::chrono::minutes(10));
    // This answer is ten minutes old. Applying it must not turn the clock back by that time.
    The<ServerDataProvider>().ApplyServerData(copy);
    EXPECT_GE(ServerTime::UtcNow(), date + std::chrono::minutes(10));

    constexpr int Month = 30 * 24 * 60 * 60;
    // The clock is put a month ahead and the present is taken there. When the right time returns,
    // the date of that reward has to come down with it.
    ServerTime::Init(ServerTime::In(Month));
    Player().dailyBonusData.GetReward();
    The<ServerDataProvider>().UpdateServerData(copy);
    EXPECT_LE(Player().dailyBonusData.GetRewardTime(), ServerTime::ToUnixTimeSeconds())
        << "else he waits a month for the next";
}

TEST_F(CloudCopyTest, ARunOutlivesItsCallerAndIsFollowedByOneForAllWhoCameMeanwhile) {
    Open();
    // Holding the request keeps the first run open while the three calls below arrive. Its task is
    // dropped at once, which must not end the run.
    Sandbox().Hold("Data/get", 2);
    SetGold(11);
    (void)The<IDataSynchronizationService>().Synchronization();
    Complaints.Expect("already running");
    for (int call = 0; call < 3; ++call) Synchronize();
    PlayFor(3);
    EXPECT_EQ(GoldInCloud(), 11);
    // These are the upload of the start, that of the held run, and a single one for the three
    // calls. A run for each call would make five.
    EXPECT_EQ(Sandbox().CountOf("Data/set"), 3);
    EXPECT_EQ(Sandbox().CountOf("Config/get"), 1);
}

TEST_F(CloudCopyTest, WhatIsBoughtDuringAnUploadFollowsIt) {
    AllowServerErrors();
    Complaints.Allow("already running");
    Open();
    int gold = 10;
    for (const double seconds : {2, 6}) { // the latter is never answered
        const int uploads = Sandbox().CountOf("Data/set");
        Sandbox().Hold("Data/set", seconds);
        SetGold(++gold);
        The<IDataSynchronizationService>().StartSynchronization();
        // The second amount is set once the upload has left, so that upload cannot contain it. In
        // the first round 11 is on its way and 12 must follow; in the second it is 13 and 14.
        Await("the upload to leave", [&] { return Sandbox().CountOf("Data/set") > uploads; });
        SetGold(++gold);
        The<IDataSynchronizationService>().StartSynchronization();
        PlayFor(seconds + 1);
        EXPECT_EQ(GoldInCloud(), gold) << seconds;
    }
}

TEST_F(CloudCopyTest, AConnectionThatReturnsDuringAFailingRunIsUsed) {
    AllowServerErrors();
    Open();
    Sandbox().Hold("Data/get", 6); // is never answered
    SetGold(11);
    The<IDataSynchronizationService>().StartSynchronization();
    PlayFor(1);
    (void)The<IDataSynchronizationService>().LazySynchronization();
    // Seven seconds have then passed since the run began, one more than the request is held. The
    // lazy call must have led to another run after the failed one.
    PlayFor(6);
    EXPECT_EQ(GoldInCloud(), 11);
}

TEST_F(CloudCopyTest, WhatChangesDuringAnUploadWaitsForTheNext) {
    Open();
    SaveGold(11);
    const auto upload = [this](const std::function<void()>& meanwhile) {
        // The upload is begun but not awaited, so meanwhile falls between its departure and its
        // end. A change made there has to leave the state marked as changed, for the data under
        // way does not hold it.
        Task<> upload = The<DataSetProcessor>().Process(
            {.userId = UserId(), .gameDataVersion = The<DataVersionController>().GetVersionFromPlatform()});
        meanwhile();
        Finish(std::move(upload));
        return Player().generalData.DataChanged();
    };
    EXPECT_FALSE(upload([] {}));
    EXPECT_TRUE(upload([] { SetGold(12); }));
}

TEST_F(CloudCopyTest, AnIntervalSkipsLevelsUnlessForced) {
    PreparePlayer(7);
    Open();
    ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    config.data->general->serverDataSyncInterval = 3;
    The<ServerConfigProvider>().SetConfig(config);
    The<MapProgression>().OnMapLoaded();
    SaveGold(12);
    // With an interval of 3, level 7 is not due, so saving leaves the copy as it was. The forced
    // run below uploads it regardless.
    EXPECT_NE(GoldInCloud(), 12);
    Finish(The<IDataSynchronizationService>().SynchronizationWithParams(true));
    EXPECT_EQ(GoldInCloud(), 12);
}

TEST_F(CloudCopyTest, AnotherServerMeansANewPlayerWhoOverwritesNothing) {
    PreparePlayer(5);
    Open();
    // Three saves raise the version of the old player's data, so the version of 1 at the end shows
    // that the new player's count began afresh.
    for (int gold : {1, 2, 3}) SaveGold(gold);
    int userId = UserId();
    // Both names lead to the same sandbox, but the address reads differently, and that is enough
    // to count as another server.
    std::string otherName = Replace(Sandbox().Address(), "127.0.0.1", "localhost");
    Files::Write(Files::DataFolder() / "services.json",
                 R"({"GameServer": {"Salt": "tallow-and-wick-7", "Url": ")" + otherName + R"("}})");
    DefaultServerSettings::Choose("");
    Finish(The<AuthorizationService>().Authorise());

    EXPECT_NE(UserId(), userId);
    EXPECT_EQ(Player().playerData.GetLevel(), 1);
    EXPECT_TRUE(Player().generalData.GdprAccept());
    EXPECT_EQ(The<DataVersionController>().GetVersionFromPlatform(), 1);
}

TEST_F(CloudCopyTest, AProfileOfTheOlderSchemeWaitsForTheChoice) {
    Open("old");
    SaveGold(55);
    std::string oldToken = The<AuthorizationService>().GetCurrentAccessToken();
    Open("new");
    AccessCredentionals credentials = The<CredentialsService>().GetCredentials();
    // The token of "old" is put among the credentials of "new" and the migration is marked as
    // open. Both are in place before the next start, which has to find them.
    credentials.AccessTokenFb = oldToken;
    The<CredentialsService>().SetCredentials(credentials);
    Player().generalData.SetMigrationAuthV2Done(false);
    Player().SaveData(UserDataContainer::All);
    Open();

    Complaints.Expect("Skip data sync to handle migration");
    Synchronize();
    ASSERT_TRUE(HasConflict());
    auto offered = The<DataSynchronizationService>().Result()->CloudData.gameData->ReadState();
    // The 55 gold show that the old profile is the one on offer. The mark stays unset, since
    // nobody has chosen yet.
    EXPECT_EQ(offered->playerData.GetProperty(GamePropertyNames::Gold), 55);
    EXPECT_FALSE(Player().generalData.MigrationAuthV2Done());
}

TEST_F(CloudCopyTest, BanAndUpdateAreLeftForTheStartUp) {
    AllowServerErrors();
    Sandbox().Ban();
    Open();
    EXPECT_EQ(Player().generalData.IsUserBanned, 1);

    // Once the ban is lifted, the next start has to set the flag back to 0 instead of keeping the
    // one it saved.
    Sandbox().Heal();
    Sandbox().TellLastVersion("2.0.0");
    Sandbox().Refuse("Data/get", 1003);
    Open();
    EXPECT_EQ(Player().generalData.IsUserBanned, 0);
    EXPECT_EQ(Player().generalData.IsUpdatedApp, 1);
    AwaitWindow<UpdateAppWindowModel>();
    CloseWindow(); // it has the button, since a version was told
}

} // namespace Tallow
