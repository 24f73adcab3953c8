/*
 * Plays two devices, "first" and "second", against the sandbox and checks whose town each of them
 * holds after void tokens, lost connections, sign-outs and deleted profiles. ShareAProfile leaves
 * "second" running on the profile of "first" and keeps that profile's id in Shared for later
 * comparison. Gold tells the towns apart: 500 belongs to the shared one, 20 to the one that
 * "second" had before. Faults are set in the sandbox ahead of the call or start that has to meet
 * them.
 */
#include "analytics/IPlayerAccount.h"
#include "server/auth/StartupAuthorizationService.h"
#include "server/calls/GroupEventCalls.h"
#include "server/calls/LifeCalls.h"
#include "tests/app/server/ServerTest.h"

namespace Tallow {
namespace {

struct AccountsTest : ServerTest {
    /// "first" owns the profile, with 500 gold. "second" had 20 of its own, has joined it, and is running.
    void ShareAProfile() {
        Open("first");
        Join("Robin");
        SaveGold(500);
        // UserId answers for the running device, so the id has to be taken before "second" opens.
        Shared = UserId();
        Open("second");
        SaveGold(20);
        Join("Robin", Shared);
        // By default a failed ASSERT leaves just this method, and the calling test goes on.
        ASSERT_EQ(Gold(), 500);
    }
    void ExpectSharedTown(int gold) {
        // The gold alone would not prove whose profile this is, so the id is compared as well.
        EXPECT_EQ(UserId(), Shared);
        EXPECT_EQ(Gold(), gold);
        EXPECT_TRUE(The<FbDecorator>().IsLoggedIn());
    }
    int Shared = 0;
};

/// A library that never finishes starting.
struct StuckSdk : ISocialSdk {
    // Nobody else holds this completion, so the wait neither ends nor throws. A caller gets past
    // it only by a time limit of its own.
    Task<> Init() override { co_await Completion<>(); }
    bool IsInitialized() const override { return false; }
    Task<> LogIn(std::vector<std::string>) override { co_return; }
    void LogOut() override {}
    const SocialSession* Session() const override { return nullptr; }
    Task<> RefreshSession() override { co_return; }
    Task<std::string> Query(std::string) override { co_return ""; }
};

} // namespace

TEST_F(AccountsTest, TheDeviceThatIsBehindOverwritesNothing) {
    ShareAProfile();
    SaveGold(600);
    // This device comes back with the 500 it last knew, while the cloud holds the 600 of the
    // other. It may go on playing with its own amount, but the cloud must stay at 600 until the
    // conflict is settled.
    Open("first");
    EXPECT_TRUE(HasConflict());
    SaveGold(510);
    EXPECT_TRUE(HasConflict());
    ExpectSharedTown(510);
    EXPECT_EQ(GoldInCloud(), 600);
}

TEST_F(AccountsTest, VoidTokensCostNeitherDeviceItsProfile) {
    ShareAProfile();
    AllowServerErrors();
    Sandbox().VoidTokens();
    SaveGold(600);
    ExpectSharedTown(600);
    EXPECT_EQ(GoldInCloud(), 600);
    Open("first");
    ExpectSharedTown(500);
    EXPECT_TRUE(HasConflict());
}

TEST_F(AccountsTest, AnyCallRenewsAVoidTokenOnce) {
    const auto ask = [this](int renewals) {
        Sandbox().VoidTokens();
        const int before = Sandbox().CountOf("authDevice"), user = UserId();
        // Both calls are made before either is waited for, so two of them meet the void token.
        // They have to share one renewal, and the user must be the same afterwards.
        Task<LifeDataGetResponse> lives = The<LifeDataGetApi>().Execute();
        Task<GroupEventDataGetResponse> groups = The<GroupEventDataGetApi>().Execute();
        EXPECT_TRUE(Finish(std::move(lives)).time);
        Finish(std::move(groups));
        EXPECT_EQ(Sandbox().CountOf("authDevice") - before, renewals);
        EXPECT_EQ(UserId(), user);
    };
    AllowServerErrors();
    Open();
    ask(1);
    ShareAProfile();
    ask(1);
    ExpectSharedTown(500);

    // A renewal does not cure this refusal, so the call has to end in an exception instead of
    // trying for ever.
    Sandbox().Refuse("Life/getData", 1025, TestSandbox::Always);
    EXPECT_THROW(Finish(The<LifeDataGetApi>().Execute()), ApiResponseException);
}

TEST_F(AccountsTest, NorDoesALostStateFile) {
    ShareAProfile();
    SaveGold(600);
    Sandbox().Kill();
    // The file goes while the server is down, so that the next run begins without it.
    std::filesystem::remove(Sandbox().Folder() / "state.json");
    Sandbox().Start();
    Open("first");
    ExpectSharedTown(500);
    Open("second");
    ExpectSharedTown(600);
    EXPECT_EQ(GoldInCloud(), 600);
}

TEST_F(AccountsTest, ARenewalMayBreakOffAnywhere) {
    ShareAProfile();
    AllowServerErrors();
    int gold = 600;
    // Each round cuts the renewal at another step. The gold grows by one each time, to 601, 602
    // and 603, so a round cannot pass with the amount of the one before.
    for (const char* path : {"authDevice", "ProgressManager/getList", "setActive"}) {
        Sandbox().VoidTokens();
        Sandbox().Break(path, Fault::CutAfter, TestSandbox::Always);
        SaveGold(++gold);
        Sandbox().Heal();
        Kill();
        Open();
        ExpectSharedTown(gold);
        EXPECT_EQ(GoldInCloud(), gold) << path;
    }
    Sandbox().Refuse("ProgressManager/getList", 1025, TestSandbox::Always);
    int renewals = Sandbox().CountOf("authDevice");
    Open();
    // Renewing does not help against a lasting refusal. The start has to give up after three
    // attempts and still show the shared town.
    EXPECT_EQ(Sandbox().CountOf("authDevice") - renewals, 3);
    ExpectSharedTown(gold);
}

TEST_F(AccountsTest, WithoutAConnectionHeStaysSignedIn) {
    ShareAProfile();
    AllowServerErrors();
    Sandbox().Unplug();
    Open();
    // With the server out of reach, the id, the gold and the sign-in must all come from what the
    // device has kept.
    ExpectSharedTown(500);
}

TEST_F(AccountsTest, ASlowSignInIsNotTakenForNone) {
    ShareAProfile();
    Container& services = DIContainerShell::Container();
    services.RegisterSingleton<ISocialSdk, StuckSdk>();
    // SocialNetwork is given its services once more, since a new registration alone would not
    // reach an object that is already built.
    services.BuildUp(The<SocialNetwork>());
    double start = Clock::RealTime();
    Finish(The<StartupAuthorizationService>().Initialize());
    // The start waits for the library for about 5 seconds; 4.5 to 5.5 pass. Then it goes on with
    // the profile it knows.
    EXPECT_NEAR(Clock::RealTime() - start, 5, 0.5);
    EXPECT_EQ(UserId(), Shared);
}

TEST_F(AccountsTest, SignedOutEachDeviceHasItsOwnTown) {
    ShareAProfile();
    SetGold(555); // not uploaded
    Player().SaveData(UserDataContainer::All);
    The<FbDecorator>().Logout();
    Open();
    EXPECT_NE(UserId(), Shared);
    EXPECT_EQ(Gold(), 20);
    // The 555 lay on the device alone, so leaving the shared profile has to upload them before the
    // old town takes their place.
    EXPECT_EQ(GoldInCloud(Shared), 555);

    Open("first");
    The<FbDecorator>().Logout();
    Open();
    EXPECT_EQ(The<AuthorizationService>().GetCurrentPlatform(), AuthorizationPlatforms::AuthV2);
    EXPECT_EQ(UserId(), Shared) << "he was on his own profile all along";
}

TEST_F(AccountsTest, AKillOnTheWayBackToHisOwnTownOverwritesNothing) {
    ShareAProfile();
    // The device's own id is read while it is still signed in, because UserId gives the shared one
    // here.
    const int own = The<CredentialsService>().GetCredentials().UserIdAuthV2;
    The<FbDecorator>().Logout();
    Quit();
    // The answer is held for 4 seconds, which leaves room to kill the app between the question and
    // the reply. If the 500 of the shared town were then taken for the device's own, they would
    // overwrite its 20.
    Sandbox().Hold("Data/get", 4);
    const int asked = Sandbox().CountOf("Data/get");
    Boot();
    Await("the question", [&] { return Sandbox().CountOf("Data/get") > asked; });
    Kill();
    Open();
    EXPECT_EQ(Gold(), 20);
    EXPECT_EQ(GoldInCloud(own), 20);
}

TEST_F(AccountsTest, ADeviceWithoutATownOfItsOwnKeepsNoneOfAnother) {
    ShareAProfile();
    AllowServerErrors();
    Sandbox().Kill();
    // Without its state the server no longer knows the device's former town, so the way back leads
    // to a new one.
    std::filesystem::remove(Sandbox().Folder() / "state.json");
    Sandbox().Start();
    The<FbDecorator>().Logout();
    // The fault is spent by the first start, which must therefore stay on the shared town. The
    // second start gets through.
    Sandbox().Break("Data/get", Fault::CutAfter);
    Open();
    EXPECT_EQ(Gold(), 500) << "he stays until the way back is clear";
    Open();
    EXPECT_NE(UserId(), Shared);
    EXPECT_NE(Gold(), 500);
    EXPECT_FALSE(The<DataVersionController>().IsRegistration()) << "the next start would take his town";
    Synchronize();
    EXPECT_EQ(GoldInCloud(), Gold());
}

TEST_F(AccountsTest, UnbindingLeadsBackToTheDevicesTown) {
    ShareAProfile();
    AllowServerErrors();
    // Unbinding needs both calls. Whichever of them fails, the result is false and the shared town
    // is still whole after the next synchronization. Each fault is used up by its round, so the
    // last attempt succeeds.
    for (const char* call : {"ExternalPlatform/getList", "Data/get"}) {
        Sandbox().Break(call, Fault::BadGateway);
        EXPECT_FALSE(Finish(The<BindPlatformService>().UnbindPlatform(SignInPlatform::Fb)));
        Synchronize();
        ExpectSharedTown(500);
    }
    EXPECT_TRUE(Finish(The<BindPlatformService>().UnbindPlatform(SignInPlatform::Fb)));
    EXPECT_NE(UserId(), Shared);
    EXPECT_EQ(Gold(), 20);
    EXPECT_EQ(GoldInCloud(Shared), 500);
}

TEST_F(AccountsTest, TheOtherSignInKeepsTheProfile) {
    ShareAProfile();
    EXPECT_EQ(SignIn<LoginServiceApple>("Cancel"), LoginResultState::Canceled);
    ASSERT_EQ(SignIn<LoginServiceApple>("Sign in"), LoginResultState::Success);
    // Apple is bound before Fb is unbound, so the profile is at no time without a sign-in.
    ASSERT_TRUE(Finish(The<BindPlatformService>().BindPlatform(SignInPlatform::Apple)));
    ASSERT_TRUE(Finish(The<BindPlatformService>().UnbindPlatform(SignInPlatform::Fb)));
    The<FbDecorator>().Logout();
    Open();
    EXPECT_EQ(The<AuthorizationService>().GetCurrentPlatform(), AuthorizationPlatforms::AuthV2Apple);
    EXPECT_EQ(Gold(), 500);

    // Once the remaining sign-in is revoked too, the device falls back to its own town with 20
    // gold.
    Sandbox().RevokeSignIns();
    Open();
    EXPECT_FALSE(The<AppleDecorator>().IsLoggedIn());
    EXPECT_EQ(Gold(), 20);
}

TEST_F(AccountsTest, ADeletedProfileLetsItsGuestsGo) {
    ShareAProfile();
    Open("first");
    EXPECT_TRUE(Finish(The<AuthV2OblivionApi>().Execute("phone")).success);
    // No town holds -1 gold: the shared profile has no copy any more.
    EXPECT_EQ(GoldInCloud(Shared), -1);
    AllowServerErrors();
    Open("second");
    EXPECT_FALSE(The<FbDecorator>().IsLoggedIn());
    EXPECT_EQ(Gold(), 20);
}

TEST_F(AccountsTest, SigningInTellsWhoHeIs) {
    Open();
    EXPECT_EQ(SignIn("Cancel"), LoginResultState::Canceled);
    EXPECT_FALSE(Player().generalData.WasLogin());
    Join("Robin");
    EXPECT_TRUE(Player().generalData.WasLogin());
    EXPECT_EQ(The<PlayerNameHelper>().GetName(), "Robin");
    EXPECT_EQ(The<IPlayerAccount>().SocialId(SignInPlatform::Fb), "robin");
    EXPECT_EQ(The<IPlayerAccount>().GetCurrentUserId(), UserId());
    EXPECT_TRUE(The<FbDecorator>().CheckFriendsPermission());

    Sandbox().RevokeSignIns();
    // The sign-in is revoked at the sandbox, and the refresh is what lets the device notice.
    Finish(The<FbDecorator>().RefreshTokenAwaitable());
    EXPECT_FALSE(The<FbDecorator>().IsLoggedIn());
}

TEST_F(AccountsTest, ASignInCountsWithoutAProfileButNotWithoutTheSandbox) {
    AllowServerErrors();
    Open();
    Sandbox().Break("graph", Fault::BadGateway, TestSandbox::Always);
    EXPECT_EQ(SignIn("Robin"), LoginResultState::Success);
    // The sign-in itself succeeded above although its queries fail; what needs an answer, such as
    // the list of friends, gives false.
    EXPECT_FALSE(Finish(The<FbDecorator>().GetAppFriendsAwaitable()));
    Sandbox().RevokeSignIns();
    EXPECT_FALSE(Finish(The<BindPlatformService>().BindPlatform(SignInPlatform::Fb)));

    // This has to be set before Open, as it applies to the start.
    Device.StartsOffline = true;
    Open("second");
    EXPECT_EQ(Finish(The<LoginServiceFb>().LoginAwaitable("test")), LoginResultState::Failed);
    EXPECT_EQ(Finish(The<LoginServiceApple>().LoginAwaitable("test")), LoginResultState::Failed);
}

TEST_F(AccountsTest, MarigoldHasATownOfHerOwn) {
    constexpr int Marigolds = 1000;
    Open();
    Complaints.Expect("API response from [v1/ProgressManager/setActive");
    // Before the join her profile is not among his, so making it active is refused.
    EXPECT_THROW(Finish(The<SetProgressActiveApi>().Execute(Marigolds)), ApiResponseException);
    Join("Marigold", Marigolds);
    EXPECT_EQ(Finish(The<GetProgressListApi>().Execute()).list.at(Marigolds).level, 10);
    Open();
    EXPECT_EQ(Player().playerData.GetLevel(), 10);
    EXPECT_EQ(Player().bonusesData.GetBonusCount(BonusType::Basket), 1);
}

} // namespace Tallow
