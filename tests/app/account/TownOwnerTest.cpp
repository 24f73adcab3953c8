/*
 * Checks that each town stays with its profile when the player signs in and out, pays, or meets
 * broken calls, slow answers or damaged files on the way. Every scenario starts from ShareATown,
 * which leaves this device in the other device's town and notes the two profiles in Shared and
 * Own. A scenario then upsets the server, the store or the files and compares the profile, the
 * gold on the device and the gold in the cloud.
 */
#include "data/economy/PackageContents.h"
#include "data/economy/PaymentService.h"
#include "data/economy/ScriptedStore.h"
#include "data/resources/InfinityLivesHolder.h"
#include "platform/core/Preferences.h"
#include "server/sync/DataSynchronizationService.h"
#include "tests/app/account/AccountTest.h"

namespace Tallow {
namespace {

/// Whatever happens between two towns, each stays with its profile, and the player loses none that he hasn't
/// given up.
struct TownOwnerTest : AccountTest {
    static constexpr int OwnGold = 500, SharedGold = 800;

    /// Another device has a town at level 8 on Robin's account. This one has its own at level 5, and is in
    /// that other town now.
    void ShareATown() {
        // The town starts short of SharedGold by Reward, and the assertion at the end expects the
        // whole 800 once it has come to this device.
        Settle("first", 8, SharedGold - Reward);
        SignInFromTown(*this);
        Shared = UserId();
        Settle("second", 5, OwnGold);
        Own = UserId();
        BeginSignIn(*this);
        ChooseTown(*this, "Cloud");
        AwaitReload();
        ASSERT_EQ(Gold(), SharedGold);
    }
    /// The other device uploads the town with so much gold.
    void PlayElsewhere(int gold) {
        // Takes the cloud's copy and sends it back under its own version, as a device that is up
        // to date would. The town on this device isn't touched, so the two now differ.
        DataGetResponse copy = Finish(The<DataGetAuthV2Api>().Execute());
        copy.gameData->userData.as_object()["playerData"].as_object()["properties"].as_object()["gold"] =
            gold;
        ASSERT_EQ(Finish(The<DataSetAuthV2Api>().Execute(copy.gameDataVersion, *copy.gameData)).success, 1);
    }
    void SignOut() {
        OpenSettings(*this);
        Tap("Logout");
    }
    // The cloud is read only after a synchronisation, so that gold carried over from the shared
    // town would show in his profile, too.
    void ExpectOwnTown() {
        EXPECT_EQ(UserId(), Own);
        EXPECT_EQ(Level(), 5);
        EXPECT_EQ(Gold(), OwnGold);
        Synchronize();
        EXPECT_EQ(GoldInCloud(Own), OwnGold);
    }
    int Shared = 0, Own = 0;
};

} // namespace

struct ConflictTest : TownOwnerTest, testing::WithParamInterface<const char*> {};

// The cloud has 850 and the device 900, so signing out raises the question first. With "Device"
// the 900 goes up and the sign-out goes on; with "Cloud" the reload brings 850, and he has to sign
// out again. Either way his own town must be back with 500, also after another visit.
TEST_P(ConflictTest, EndsBeforeHeSignsOut) {
    ShareATown();
    PlayElsewhere(850);
    SetGold(900);
    SignOut();
    ChooseTown(*this, GetParam());
    AwaitReload();
    const bool isDevices = GetParam() == std::string("Device");
    if (!isDevices) { // he sees what he has taken, and may leave then
        EXPECT_EQ(Gold(), 850);
        SignOut();
        AwaitReload();
    }
    EXPECT_EQ(GoldInCloud(Shared), isDevices ? 900 : 850);
    ExpectOwnTown();
    Visit();
    ExpectOwnTown();
}
INSTANTIATE_TEST_SUITE_P(Choices, ConflictTest, testing::Values("Device", "Cloud"));

TEST_F(TownOwnerTest, WhoHasOnlyLookedAtHisTownElsewhereIsAskedNothing) {
    ShareATown();
    for (const int days : {0, 1, 7}) {
        for (const char* device : {"first", "second"}) {
            UseDataFolder(device);
            Pass(std::chrono::days(days));
            BootIntoTown();
            EXPECT_EQ(The<AccountStanding>().State(), AccountState::Settled) << device << " after " << days;
            PlayFor(8);
        }
    }
}

TEST_F(TownOwnerTest, WhoTakesTheDaysPresentOnEachDeviceIsAskedNothing) {
    constexpr int BeforeEndlessLives = 3;
    const auto visit = [this](const char* device) {
        UseDataFolder(device);
        BootIntoTown();
        // Stops at the question as well, so that it fails the expectation below and doesn't hold
        // up the way through the town.
        PlayThroughTown([this] { return IsTownFree() || Sees("SyncWindow"); });
        EXPECT_FALSE(Sees("SyncWindow")) << device;
    };
    ShareATown();
    for (const char* device : {"first", "second"}) {
        visit(device);
        Player().dailyBonusData.SetSpendDay(BeforeEndlessLives);
        Player().SaveData(UserDataContainer::All);
    }
    Pass(std::chrono::days(1));
    for (const char* device : {"first", "second"}) {
        visit(device);
        EXPECT_TRUE(The<InfinityLivesHolder>().IsActive()) << device;
    }
}

TEST_F(TownOwnerTest, NoSignOutDropsWhatTheCloudHasnt) {
    ShareATown();
    AllowServerErrors();
    // One call fails at a time, until Heal. The sign-out must stop at the connection window, and
    // the next visit must find the same profile with its 900.
    for (const char* call : {"Data/set", "Data/get", "ExternalPlatform/getList"}) {
        SetGold(900);
        Sandbox().Break(call, Fault::BadGateway, TestSandbox::Always);
        SignOut();
        AwaitWindow<NoConnectionWindowModel>();
        Sandbox().Heal();
        Visit();
        EXPECT_EQ(UserId(), Shared) << call;
        EXPECT_EQ(Gold(), 900) << call;
    }
    EXPECT_EQ(GoldInCloud(Shared), 900);
}

TEST_F(TownOwnerTest, ASignOutThatBreaksOffMovesNobodyLater) {
    ShareATown();
    AllowServerErrors();
    for (const char* call : {"ExternalPlatform/unbind", "ProgressManager/getList"}) {
        // The request arrives but its answer is lost, so he may be signed out or not. Both pass,
        // as long as only the signed-out player has his own profile, and a later visit changes
        // nothing.
        Sandbox().Break(call, Fault::CutAfter);
        SignOut();
        PlayFor(2);
        const int user = UserId();
        const bool isOut = !The<FbDecorator>().IsLoggedIn();
        EXPECT_EQ(isOut, user == Own) << call;
        Sandbox().Heal();
        Visit();
        EXPECT_EQ(UserId(), user) << call;
        // If he is still signed in, he is ready for the next call. Otherwise he has to get back
        // into the shared town first.
        if (!isOut) continue;
        ExpectOwnTown();
        BeginSignIn(*this);
        ChooseTown(*this, "Cloud");
        AwaitReload();
    }
}

TEST_F(TownOwnerTest, ASlowRunBringsNoTownToAnotherProfile) {
    ShareATown();
    Complaints.Allow("already running");
    OpenSettings(*this);
    // Four answers take 2 s each, so the run started below is still waiting when he signs out. The
    // loop starts more runs for 20 x 0.5 = 10 s, across the change of profile. One that mixed the
    // two would put 900 into his own town or 500 into the shared one.
    Sandbox().Hold("Data/get", 2, 4);
    SetGold(900);
    The<IDataSynchronizationService>().StartSynchronization();
    Tap("Logout");
    for (int time = 0; time < 20; ++time) {
        PlayFor(0.5);
        The<IDataSynchronizationService>().StartSynchronization();
    }
    PlayThroughTown();
    EXPECT_EQ(GoldInCloud(Shared), 900);
    ExpectOwnTown();
}

TEST_F(TownOwnerTest, ASlowServerStillGetsItsQuestionAsked) {
    ShareATown();
    PlayElsewhere(850);
    SetGold(900);
    Player().SaveData(UserDataContainer::All);
    Complaints.Allow("already running");
    // The first round leaves the question unanswered, and it must come again after the restart.
    // Only the second round's window gets an answer, after the loop.
    for (const double seconds : {1, 4}) {
        Quit();
        Sandbox().Hold("Data/get", seconds, TestSandbox::Always);
        Boot();
        AwaitWelcome();
        The<IDataSynchronizationService>().StartSynchronization(); // as the day's present does
        BootIntoTown();
        AwaitWindow<SyncWindowModel>();
        Sandbox().Heal();
    }
    ChooseTown(*this, "Device");
    PlayThroughTown();
    EXPECT_EQ(GoldInCloud(Shared), 900);
}

TEST_F(TownOwnerTest, WhatWasPaidComesAlongWhateverHeChoosesLater) {
    ShareATown();
    PlayElsewhere(850);
    Player().cashVaultData.SetCurrentCoinsCount(640);
    Player().SaveData(UserDataContainer::All);
    Quit();
    BootIntoTown();
    AwaitWindow<SyncWindowModel>();
    Complaints.Allow("already running");
    auto& shop = The<IPaymentService>();
    const Package& pack = shop.PaymentConfig().Packages.front();
    // With the cloud's town he ends at 850 + 640 = 1490 and the pack's gold on top: his own state
    // goes, but not what he paid for while the question was open.
    const int bought = shop.PaymentConfig().ContentCount(pack.BundleId, ContentType::Gold) + 640;
    shop.BuyProduct(pack.BundleId);
    shop.BuyProduct(std::string(PackageContents::VaultProduct));
    PlayFor(3);
    Quit();

    AllowServerErrors();
    // A visit without the cloud comes between payment and choice, so the payments have to last
    // through two more starts.
    Sandbox().Break("Data/get", Fault::BadGateway, TestSandbox::Always);
    BootIntoTown();
    PlayFor(5);
    Sandbox().Heal();
    Quit();
    BootIntoTown();
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Gold(), 850 + bought);
    PlayFor(1);
    EXPECT_EQ(Preferences::GetString("StorePayments"), "{}") << "confirmed";
    Visit();
    EXPECT_EQ(Gold(), 850 + bought) << "and only once";
}

TEST_F(TownOwnerTest, ASavingsBoxBringsWhatItHeldWhenHeBoughtIt) {
    ShareATown();
    Player().cashVaultData.SetCurrentCoinsCount(640);
    // The store answers after 20 s, when he is in his own town, whose box holds 70. He gets 500 +
    // 640 = 1140, by what the box held at the purchase.
    Store().Script.AnswerMilliseconds = 20'000;
    The<IPaymentService>().BuyProduct(std::string(PackageContents::VaultProduct));
    SignOut();
    AwaitReload();
    Player().cashVaultData.SetCurrentCoinsCount(70);
    Await("the payment", [] { return Gold() != OwnGold; });
    EXPECT_EQ(Gold(), OwnGold + 640);
    EXPECT_EQ(Player().cashVaultData.CurrentCoinsCount(), 70) << "nobody has paid for this town's box";
}

TEST_F(TownOwnerTest, AFullDiskTakesNobodyToAnotherTown) {
    ShareATown();
    AllowServerErrors();
    Complaints.Allow("device.json");
    const std::filesystem::path draft = Files::DataFolder() / "device.json.new";
    std::filesystem::create_directory(draft); // in the draft's place
    SignOut();
    AwaitWindow<NoConnectionWindowModel>();
    std::filesystem::remove(draft);
    CloseWindow();
    SetGold(900);
    Synchronize();
    EXPECT_EQ(Gold(), 900);
    EXPECT_EQ(GoldInCloud(UserId()), 900);
}

TEST_F(TownOwnerTest, AKillBetweenTheFilesOfTownAndCredentialsCostsNothing) {
    ShareATown();
    const AccessCredentionals shared = The<CredentialsService>().GetCredentials();
    SignOut();
    AwaitReload();
    // Puts the shared credentials back beside his own town, as a kill between the two writes would
    // leave them. The first start has no server to ask and must still find the right owner; after
    // the second, the 501 must be in his own profile.
    The<CredentialsService>().SetCredentials(shared);
    SetGold(OwnGold + 1);
    Player().SaveData(UserDataContainer::All);
    Quit();
    AllowServerErrors();
    Sandbox().Unplug();
    Open();
    EXPECT_EQ(UserId(), Own);
    Sandbox().Heal();
    Open();
    EXPECT_EQ(GoldInCloud(Own), OwnGold + 1);
    EXPECT_EQ(GoldInCloud(Shared), SharedGold);
}

TEST_F(TownOwnerTest, ASaveThatDoesntNameTheOwnerKeepsItsTown) {
    // Writes after Quit, so that the running game can't put its own profileData over this.
    const auto forgetOwner = [this] {
        Quit();
        Preferences::SetString("profileData", R"({"_externalProfile": 0})");
        Preferences::SaveAtOnce();
    };
    ShareATown();
    SaveGold(900);
    SetGold(950);
    Player().SaveData(UserDataContainer::All);
    forgetOwner();
    Visit();
    EXPECT_EQ(Gold(), 950);
    EXPECT_EQ(GoldInCloud(Shared), 950);
    SignOut();
    AwaitReload();
    forgetOwner();
    Visit();
    ExpectOwnTown();
}

TEST_F(TownOwnerTest, ALostOrDamagedDeviceFileCostsNoTown) {
    ShareATown();
    const auto visitAfter = [this](const std::function<void(const std::filesystem::path&)>& mishap) {
        SetGold(900);
        Player().SaveData(UserDataContainer::All);
        Quit();
        mishap(Files::DataFolder() / "device.json");
        // The first mishap compares with the second device's profile, the next with the one that
        // the first mishap brought. The town must move along each time.
        const int before = std::exchange(Own, 0);
        Visit();
        Own = UserId();
        EXPECT_NE(Own, before);
        EXPECT_EQ(Gold(), 900);
        EXPECT_EQ(GoldInCloud(Own), 900);
    };
    visitAfter([](const auto& file) { std::filesystem::remove(file); });
    Complaints.Expect("storage is damaged");
    visitAfter([](const auto& file) { // the name of the server
        Files::Write(file, Replace(*Files::Read(file), "sandbox", "sandbor"));
    });
}

} // namespace Tallow
