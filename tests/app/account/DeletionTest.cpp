/*
 * Loses, delays or prevents the answer to a request for deletion and checks how the game finds out
 * what became of the profile. LoseAnswer leaves a device whose wish is still open. With
 * Fault::CutAfter the server has carried it out before the connection breaks, with
 * Fault::CutBefore it has not. ExpectFarewell then compares the sandbox with the User and Uploads
 * that LoseAnswer noted, so it has to run after it.
 */
#include "data/economy/PaymentService.h"
#include "platform/core/Preferences.h"
#include "server/auth/ProfileDeletion.h"
#include "tests/app/server/ServerTest.h"
#include "town/account/OblivionService.h"

namespace Tallow {
namespace {

struct DeletionTest : ServerTest {
    /// He asks for the deletion, and its answer never comes.
    void LoseAnswer(Fault fault) {
        Open();
        SaveGold(700);
        User = UserId();
        AllowServerErrors();
        Sandbox().Break("GDPR/Oblivion", fault);
        EXPECT_THROW(Finish(The<OblivionService>().Oblivion()), AppException);
        // Counted after the failure, so that a later difference means that something was uploaded
        // after the request for deletion.
        Uploads = Sandbox().CountOf("Data/set");
    }
    void ExpectFarewell(const char* when) {
        AwaitWindow<ReinstallAppWindowModel>();
        EXPECT_TRUE(ProfileDeletion::IsDone()) << when;
        // GoldInCloud gives -1 for a profile that is gone.
        EXPECT_EQ(GoldInCloud(User), -1) << when;
        EXPECT_EQ(Sandbox().CountOf("Data/set"), Uploads) << when;
        // An empty list also rules out that finishing the deletion has registered a fresh profile.
        EXPECT_TRUE(Sandbox().State().at("profiles").as_object().empty()) << when;
        // A further start must end at the same window, so the deletion has to be remembered on the
        // device.
        Open();
        AwaitWindow<ReinstallAppWindowModel>();
    }
    int User = 0, Uploads = 0;
};

} // namespace

TEST_F(DeletionTest, OneThatArrivedWithoutAnAnswerIsFinished) {
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"asked again", [&] { Finish(The<OblivionService>().Oblivion()); }},
        {"at the next upload", [&] { Synchronize(); }},
        {"at the next start",
         [&] {
             Kill();
             Boot();
         }},
        {"after another lost answer", [&] {
             // The first start loses its answer as well; the second has to get through on its own.
             Sandbox().Break("authDevice", Fault::CutAfter);
             Open();
             Open();
         }}};
    for (const auto& [when, finish] : ways) {
        // A data folder for each way, or the finished deletion of one would decide the start of
        // the next.
        UseDataFolder(when);
        LoseAnswer(Fault::CutAfter);
        finish();
        ExpectFarewell(when);
        Quit();
    }
}

TEST_F(DeletionTest, WhatIsPaidMeanwhileWaitsForTheNewInstallation) {
    Open();
    Complaints.Expect("service is not initialized");
    Complaints.Expect("already running"); // the upload after a purchase
    // The held answer keeps the deletion unfinished while the payment comes in.
    Sandbox().Hold("GDPR/Oblivion", 3);
    auto& shop = The<IPaymentService>();
    shop.BuyProduct(shop.PaymentConfig().Packages.front().BundleId);
    Finish(The<OblivionService>().Oblivion());
    AwaitWindow<ReinstallAppWindowModel>();
    PlayFor(1);
    EXPECT_THAT(Preferences::GetString("StorePayments"), testing::HasSubstr("pack")) << "not confirmed";
    EXPECT_EQ(Sandbox().CountOf("GDPR/Oblivion"), 1);
}

TEST_F(DeletionTest, OnAFullDiskItIsAskedForWithItsWishOrNotAtAll) {
    Open();
    const auto fill = [] { // a folder in the draft's place
        std::filesystem::create_directory(Files::DataFolder() / "device.json.new");
    };
    // The wish can't be written down now, so the request must not leave either: the count stays at
    // 0.
    fill();
    EXPECT_ANY_THROW(Finish(The<OblivionService>().Oblivion()));
    EXPECT_EQ(Sandbox().CountOf("GDPR/Oblivion"), 0);
    std::filesystem::remove(Files::DataFolder() / "device.json.new");

    Complaints.Expect("Deleting the credentials");
    Sandbox().Hold("GDPR/Oblivion", 2);
    Task<> deletion = The<OblivionService>().Oblivion();
    PlayFor(1);
    // This time the request is already under way when the disk fills. The deletion still succeeds,
    // and the trouble with the credentials is merely logged.
    fill();
    Finish(std::move(deletion));
    AwaitWindow<ReinstallAppWindowModel>();
}

TEST_F(DeletionTest, OnlyAnotherProfileForTheSameDeviceProvesIt) {
    AllowServerErrors();
    Sandbox().Unplug();
    // Without a profile the deletion fails. The profile that the first connected start brings must
    // not be mistaken for the proof that an old one was deleted.
    Open(); // for the first time: there is no profile yet
    SetGold(701);
    EXPECT_ANY_THROW(Finish(The<OblivionService>().Oblivion()));
    Player().SaveData(UserDataContainer::All);
    Sandbox().Heal();
    Open();
    EXPECT_FALSE(ProfileDeletion::IsDone());
    EXPECT_EQ(GoldInCloud(), 701);

    LoseAnswer(Fault::CutBefore);
    Quit();
    // The request never took effect, so even a start without device.json has to find the 700 gold
    // from LoseAnswer and report no deletion.
    std::filesystem::remove(Files::DataFolder() / "device.json");
    Open();
    EXPECT_FALSE(ProfileDeletion::IsDone());
    EXPECT_EQ(GoldInCloud(), 700);
}

TEST_F(DeletionTest, TheTownTellsOfOneThatIsFinishedThere) {
    PreparePlayer(5);
    LoseAnswer(Fault::CutAfter);
    Quit();
    Sandbox().Unplug();
    BootIntoTown();
    PlayThroughTown();
    SetGold(702);
    // With the connection back, the town learns that the profile is gone. It shows one window, not
    // several, and the 702 gold does not revive the profile.
    Sandbox().Unplug(false);
    AwaitWindow<ReinstallAppWindowModel>();
    PlayFor(1);
    EXPECT_EQ(OpenWindows().size(), 1u);
    EXPECT_EQ(GoldInCloud(User), -1);
}

TEST_F(DeletionTest, OneThatNeverArrivedLetsHimPlayOn) {
    LoseAnswer(Fault::CutBefore);
    Open();
    EXPECT_EQ(UserId(), User);
    SaveGold(701);
    // Refused tokens make the device prove itself again, and the same profile must go on taking
    // uploads.
    Sandbox().VoidTokens(); // which is no deletion
    SaveGold(702);
    EXPECT_EQ(GoldInCloud(User), 702);
    EXPECT_FALSE(ProfileDeletion::IsDone());
}

} // namespace Tallow
