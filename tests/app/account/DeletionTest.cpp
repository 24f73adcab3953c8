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
        Uploads = Sandbox().CountOf("Data/set");
    }
    void ExpectFarewell(const char* when) {
        AwaitWindow<ReinstallAppWindowModel>();
        EXPECT_TRUE(ProfileDeletion::IsDone()) << when;
        EXPECT_EQ(GoldInCloud(User), -1) << when;
        EXPECT_EQ(Sandbox().CountOf("Data/set"), Uploads) << when;
        EXPECT_TRUE(Sandbox().State().at("profiles").as_object().empty()) << when;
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
        {"at the next start", [&] {
             Kill();
             Boot();
         }}};
    for (const auto& [when, finish] : ways) {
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
    Sandbox().Hold("GDPR/Oblivion", 3);
    auto& shop = The<IPaymentService>();
    shop.BuyProduct(shop.PaymentConfig().Packages.front().BundleId);
    Finish(The<OblivionService>().Oblivion());
    AwaitWindow<ReinstallAppWindowModel>();
    PlayFor(1);
    EXPECT_THAT(Preferences::GetString("StorePayments"), testing::HasSubstr("pack")) << "not confirmed";
    EXPECT_EQ(Sandbox().CountOf("GDPR/Oblivion"), 1);
}

TEST_F(DeletionTest, AFullDiskKeepsNoFarewellBack) {
    Open();
    Complaints.Expect("Deleting the credentials");
    std::filesystem::create_directory(Files::DataFolder() / "device.json.new"); // in the draft's place
    Finish(The<OblivionService>().Oblivion());
    AwaitWindow<ReinstallAppWindowModel>();
}

TEST_F(DeletionTest, OneThatNeverArrivedLetsHimPlayOn) {
    LoseAnswer(Fault::CutBefore);
    Open();
    EXPECT_EQ(UserId(), User);
    SaveGold(701);
    Sandbox().VoidTokens(); // which is no deletion
    SaveGold(702);
    EXPECT_EQ(GoldInCloud(User), 702);
    EXPECT_FALSE(ProfileDeletion::IsDone());
}

} // namespace Tallow
