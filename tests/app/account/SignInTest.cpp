/*
 * Signs several devices in to one account and checks which town survives, in the game and in the
 * sandbox's cloud. Many tests begin with ShareRobinsAccount, which puts a level 8 town with 800
 * gold on the account and then moves to a second device at level 5 with 500. BeginSignIn there
 * leads to the choice between the town of the device and that of the cloud. Faults, kills, refused
 * tokens and payments are placed before, during and after this choice. UseDataFolder changes the
 * device, and UserId tells which profile is being played.
 */
#include "analytics/networks/Clients.h"
#include "data/economy/PaymentService.h"
#include "platform/core/Preferences.h"
#include "server/transport/ApiLogger.h"
#include "tests/app/account/AccountTest.h"
#include "tests/driver/Savings.h"
#include "town/account/SaveProgressWindow.h"

namespace Tallow {
namespace {

struct SignInTest : AccountTest {
    void AwaitInvitation() {
        Quit();
        BootIntoTown();
        PlayUpTo<ForceFbWindowModel>();
    }
    // Makes the invitation due at once: it was never completed, its next time is 0, and the other
    // offers are out of the way.
    void PrepareForInvitation() {
        PreparePlayer(26, [](UserDataContainer& player) {
            player.generalData.SetFirstForceComplete(false);
            player.generalData.SetNextTimeForce(0);
            Savings::FillBox(player, 0); // nothing else is offered
            player.offers.SetCompleteDiscount(true);
        });
    }
    /// Robin's town is at level 8, with 800 gold. Gives its id; a second device then stands at level 5.
    int ShareRobinsAccount() {
        // Signing in pays the reward, so 750 + 50 gives the 800 that the tests expect.
        Settle("first", 8, 800 - Reward);
        SignInFromTown(*this);
        // Read before the second Settle, since UserId then belongs to the other device.
        const int robin = UserId();
        Settle("second", 5, 500);
        return robin;
    }
    static std::string UnconfirmedPayments() { return Preferences::GetString("StorePayments"); }
    /// Gives the gold that the pack brings.
    int BuyDuringTheChoice() {
        auto& shop = The<IPaymentService>();
        const Package& pack = shop.PaymentConfig().Packages.front();
        // The payment has to come while the choice is open. Whichever town loses would take the
        // gold with it, so the purchase stays unconfirmed until the choice is made.
        AwaitWindow<SyncWindowModel>();
        shop.BuyProduct(pack.BundleId);
        PlayFor(3);
        EXPECT_NE(UnconfirmedPayments(), "{}") << "not confirmed while it may be lost";
        return shop.PaymentConfig().ContentCount(pack.BundleId, ContentType::Gold);
    }
};

TEST_F(SignInTest, TheInvitationBecomesAnIconAndStaysAwayForTenDays) {
    PrepareForInvitation();
    AwaitInvitation();
    CloseWindow();
    PlayThroughTown();
    Tap("ForceView/Body");
    Tap("NotNow");
    AwaitTown();
    EXPECT_FALSE(Sees("ForceView/Body"));

    // Nine days are not enough; the tenth brings the invitation back.
    Pass(std::chrono::days(9));
    Visit();
    EXPECT_FALSE(Sees("ForceView/Body"));
    Pass(std::chrono::days(1));
    AwaitInvitation();
}

TEST_F(SignInTest, TheGoldComesOnce) {
    PrepareForInvitation();
    AwaitInvitation();
    const int before = Gold();
    Tap("Connect");
    Answer("Robin");
    AwaitWindow<ForceFbConfirmWindowModel>();
    EXPECT_EQ(TextOf("GoldPanel/Label"), std::to_string(before)) << "it is still to fly there";
    const int bought = 100, after = before + Reward + bought;
    // Other gold arrives while the reward is still to be shown. Both must be in the final sum,
    // before + 50 + 100, on the label as well as in the cloud.
    The<PlayerProfile>().AddGold(bought);
    TakeSignInReward(*this);
    PlayThroughTown();
    EXPECT_EQ(TextOf("GoldPanel/Label"), std::to_string(after));
    Kill();
    Visit();
    EXPECT_EQ(Gold(), after);
    EXPECT_EQ(GoldInCloud(), after);

    OpenSettings(*this);
    Tap("Logout");
    // The same account signs in a second time and gets no second reward.
    Tap("Login");
    Answer("Robin");
    AwaitShown("Logout");
    EXPECT_EQ(Gold(), after);
}

TEST_F(SignInTest, ASecondDeviceTakesTheCloudsTownAndConflictsGoEitherWay) {
    const int robin = ShareRobinsAccount();
    BeginSignIn(*this);
    // Reached in the level 5 town just before it is left, so it must not be announced in the other
    // one.
    The<UnwatchedAchievementsContainer>().Add(1, 1);
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_THAT(The<UnwatchedAchievementsContainer>().UnwatchedCurrentSessionAchievements, testing::IsEmpty())
        << "were reached in the town that he has left";
    EXPECT_EQ(Level(), 8);
    EXPECT_EQ(Gold(), 800);
    SaveGold(700);

    UseDataFolder("first");
    BootIntoTown();
    // The cloud has 700 from the second device and this one still 800. Keeping the device's town
    // puts 800 back into the cloud.
    ChooseTown(*this, "Device");
    PlayThroughTown();
    EXPECT_EQ(GoldInCloud(robin), 800);

    UseDataFolder("second");
    BootIntoTown();
    PlayUpTo<SyncWindowModel>();
    // Now the second device is the one that is behind. It takes the 800 from the cloud, and what
    // was bought during the choice is added to them.
    const int bought = BuyDuringTheChoice();
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Gold(), 800 + bought);

    // Set without an upload: signing out has to bring the 900 to the cloud before the level 5 town
    // returns.
    SetGold(900);
    OpenSettings(*this);
    Tap("Logout");
    AwaitReload();
    EXPECT_EQ(Level(), 5);
    EXPECT_EQ(GoldInCloud(robin), 900) << "he leaves nothing behind";
}

TEST_F(SignInTest, OfSeveralTownsTheLastPlayedIsOffered) {
    ShareRobinsAccount();
    // Moves the clock, so that the second town is clearly the later one. Keeping it leaves two
    // towns on the account, and the third device is offered level 5 instead of 8.
    Pass(std::chrono::minutes(1));
    BeginSignIn(*this);
    ChooseTown(*this, "Device");
    TakeSignInReward(*this);
    PlayThroughTown();
    Settle("third", 3, 500);
    BeginSignIn(*this);
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Level(), 5);
}

TEST_F(SignInTest, AThirdDeviceIsOfferedTheTownThatTheSecondHasTaken) {
    ShareRobinsAccount();
    Pass(std::chrono::minutes(1));
    BeginSignIn(*this);
    AwaitWindow<SyncWindowModel>();
    // Without this minute the time of taking Robin's town could equal that of the device's own.
    // The town taken last, level 8, is the one to offer next.
    Pass(std::chrono::minutes(1));
    ChooseTown(*this, "Cloud");
    AwaitReload();
    Settle("third", 3, 500);
    BeginSignIn(*this);
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Level(), 8);
}

TEST_F(SignInTest, ASignInOnTheWelcomeScreenIsSettledInTheTown) {
    PreparePlayer(5);
    Open();
    Tap("Hedgerow");
    Answer("Marigold");
    // The account was chosen before there was a town, so the question waits until this one is
    // open.
    BootIntoTown();
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Level(), 10);
}

TEST_F(SignInTest, NoFailingCallOverwritesTheOtherTown) {
    // The order matters: ShareRobinsAccount ends on the second device, and UserId then gives the
    // profile of that one.
    const int robin = ShareRobinsAccount(), own = UserId();
    AllowServerErrors();
    const auto expectOwnTown = [&](const std::string& call) {
        SCOPED_TRACE(call);
        AwaitWindow<NoConnectionWindowModel>();
        PlayThroughTown();
        // Uploads on purpose: if the device had confused the two profiles, its 500 gold would now
        // replace Robin's 800.
        Synchronize();
        EXPECT_EQ(Level(), 5);
        EXPECT_EQ(UserId(), own);
        EXPECT_EQ(GoldInCloud(robin), 800);
        EXPECT_FALSE(LockScreenView::Instance()->IsLocked());
        // Signs out again, so that the next call fails from the same beginning.
        Finish(The<SocialService>().LogoutFb());
    };
    // These two are needed before the choice can be offered, so their faults are set before the
    // sign-in.
    for (const char* call : {"/bind", "ProgressManager/getList"}) {
        Sandbox().Break(call, Fault::BadGateway);
        BeginSignIn(*this);
        expectOwnTown(call);
    }
    // These follow the choice. Their faults wait for the window, or they could hit a call that
    // comes earlier.
    for (const char* call : {"ProgressManager/setActive", "Data/get"}) {
        BeginSignIn(*this);
        AwaitWindow<SyncWindowModel>();
        Sandbox().Break(call, Fault::BadGateway);
        ChooseTown(*this, "Cloud");
        expectOwnTown(call);
    }
}

TEST_F(SignInTest, ASignOutThatFailsLacksTheConnection) {
    Settle("first", 8, 800);
    SignInFromTown(*this);
    AllowServerErrors();
    Sandbox().Break("ExternalPlatform/getList", Fault::BadGateway);
    OpenSettings(*this);
    Tap("Logout");
    AwaitWindow<NoConnectionWindowModel>();
    EXPECT_TRUE(Reads("No connection"));
    CloseWindow();
    AwaitWindow<SettingsWindowModel>();
    // A failed sign-out leaves him signed in, with the button still there for another attempt.
    EXPECT_TRUE(Sees("Logout"));
}

TEST_F(SignInTest, KillsBetweenTheCallsOnlyDelayTheOtherTown) {
    const int robin = ShareRobinsAccount(), own = UserId();
    AllowServerErrors();
    const auto killDuring = [&](const std::string& call, const std::function<void()>& deed) {
        // Counted before the deed, so that the wait can't be satisfied by an earlier call.
        const int calls = Sandbox().CountOf(call);
        // The held answer leaves a gap in which the server has done its part and the game doesn't
        // know it yet. The kill falls into this gap.
        Sandbox().Hold(call, 4);
        deed();
        Await(call, [&] { return Sandbox().CountOf(call) > calls; });
        PlayFor(0.1); // for the server to do it
        Kill();
        EXPECT_EQ(GoldInCloud(robin), 800) << call;
        EXPECT_EQ(GoldInCloud(own), 500) << call;
    };
    killDuring("/bind", [&] { BeginSignIn(*this); });
    // No new sign-in from here on: a start takes up the unfinished one, first at the list of towns
    // and then at the choice.
    killDuring("ProgressManager/getList", [&] { BootIntoTown(); });
    for (const char* call : {"setActive", "Data/get"}) {
        BootIntoTown();
        AwaitWindow<SyncWindowModel>();
        killDuring(call, [&] { ChooseTown(*this, "Cloud"); });
    }
    BootIntoTown();
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Level(), 8);
    EXPECT_EQ(GoldInCloud(robin), 800);
    EXPECT_EQ(GoldInCloud(own), 500);
}

TEST_F(SignInTest, ATokenThatRunsOutMeanwhileStopsNeitherTheChoiceNorTheWayBack) {
    const int robin = ShareRobinsAccount();
    AllowServerErrors();
    BeginSignIn(*this);
    AwaitWindow<SyncWindowModel>();
    // The tokens become void between the question and the answer, so the switch has to renew them
    // on the way.
    Sandbox().VoidTokens();
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(UserId(), robin);
    SaveGold(700);

    // The list of towns is refused during the sign-out, and the device must find back to its own
    // town even so.
    Sandbox().Refuse("ProgressManager/getList", 1025);
    OpenSettings(*this);
    Tap("Logout");
    AwaitReload();
    EXPECT_EQ(Level(), 5);

    UseDataFolder("first");
    BootIntoTown();
    AwaitWindow<SyncWindowModel>();
    Sandbox().VoidTokens();
    // The cloud holds 700 from the second device. Keeping this town has to upload its 800 although
    // the tokens are void.
    ChooseTown(*this, "Device");
    PlayThroughTown();
    EXPECT_EQ(GoldInCloud(robin), 800);
}

TEST_F(SignInTest, TheOtherSignInKeepsATownToo) {
    // One button for both directions: it signs in, and once signed in it signs out, as the end of
    // this test uses it.
    const auto useLatchkey = [&] {
        The<IOpenWindowCommand>().Execute<SaveProgressWindowModel>({});
        AwaitWindow<SaveProgressWindowModel>();
        Tap("Frame/Latchkey");
    };
    Settle("first", 8, 800);
    useLatchkey();
    Answer("Sign in");
    AwaitTown();
    EXPECT_EQ(The<AuthorizationService>().GetCurrentPlatform(), AuthorizationPlatforms::AuthV2Apple);
    EXPECT_EQ(Gold(), 800) << "only Hedgerow pays";

    Settle("second", 5, 500);
    useLatchkey();
    Answer("Sign in");
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Level(), 8);
    useLatchkey(); // signs out
    AwaitReload();
    EXPECT_EQ(Level(), 5);
}

TEST_F(SignInTest, WhatIsPaidDuringTheChoiceReachesTheTownThatIsChosen) {
    Complaints.Allow("already running"); // the chosen town is being uploaded when the payment arrives there
    ShareRobinsAccount();
    BeginSignIn(*this);
    const int bought = BuyDuringTheChoice();

    // The choice is still open when the game dies. The next start asks again, and the payment must
    // remain unconfirmed until then.
    Kill();
    BootIntoTown();
    PlayUpTo<SyncWindowModel>();
    PlayFor(3);
    EXPECT_NE(UnconfirmedPayments(), "{}");
    ChooseTown(*this, "Cloud");
    AwaitReload();
    EXPECT_EQ(Level(), 8);
    // The bought gold is there once, in spite of the restart, and the payment is confirmed after
    // it has arrived.
    EXPECT_EQ(Gold(), 800 + bought);
    EXPECT_EQ(UnconfirmedPayments(), "{}");
}

TEST_F(SignInTest, ADeletionThatFailsChangesNothingAndCanBeRepeated) {
    const int robin = ShareRobinsAccount(), own = UserId();
    BeginSignIn(*this);
    ChooseTown(*this, "Cloud");
    AwaitReload();
    OpenSettings(*this);
    Tap("Information");
    Tap("Remove");
    Tap("Yes");
    // Six letters keep the button locked. Typing adds the last one, and its capital letter doesn't
    // matter.
    Type("Word", "confir");
    EXPECT_FALSE(Find("Delete").Get<Button>()->IsInteractable());
    Type("Word", "M");

    AllowServerErrors();
    const auto expectNoChange = [&] {
        // A successful upload under the same profile shows that the failed deletion has not cut
        // him off from the server.
        Synchronize();
        EXPECT_EQ(UserId(), robin);
        EXPECT_EQ(Level(), 8);
    };
    Sandbox().Break("GDPR/Oblivion", Fault::BadGateway);
    Tap("Delete");
    AwaitWindow<NoConnectionWindowModel>();
    expectNoChange();
    CloseWindow();
    // The call itself succeeds, but the inner answer says that nothing was deleted. The inner one
    // has to decide.
    Sandbox().AnswerWith("GDPR/Oblivion", R"({"success": true, "data": {"success": false}})");
    Tap("Delete");
    PlayFor(1);
    expectNoChange();

    Tap("Delete");
    AwaitWindow<ReinstallAppWindowModel>();
    EXPECT_TRUE(Reads(Files::DataFolder().string()));
    EXPECT_THAT(HttpResponseHolder::GetLastResponses(),
                testing::HasSubstr(The<IAttributionClient>().DeviceId()));
    // Returning after a longer pause must not bring the deleted profile back.
    Pass(std::chrono::minutes(5));
    LoseFocus();
    GainFocus();
    PlayFor(1);
    // He was playing Robin's town when he asked, yet the profile that goes is the device's own.
    // Robin's town keeps its 800 gold for the other devices.
    EXPECT_EQ(GoldInCloud(own), -1);
    EXPECT_EQ(GoldInCloud(robin), 800);
    Open();
    AwaitWindow<ReinstallAppWindowModel>();
}

} // namespace
} // namespace Tallow
