#include "data/config/EncryptedResourceProvider.h"
#include "data/economy/PaymentService.h"
#include "data/resources/PlayerProfile.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/system/NativeDialog.h"
#include "tests/app/PlayTest.h"

namespace Tallow {
namespace {

namespace fs = std::filesystem;

/// What disks and downloads do to a player.
struct MishapsTest : PlayTest {
    static fs::path File() { return Files::DataFolder() / "preferences.json"; }
    /// Nothing can be saved while the place of the draft is taken.
    static void FillDisk() { fs::create_directories(File() += ".new"); }
    static void MakeRoom() { fs::remove(File() += ".new"); }
    static void Buy() {
        auto& shop = The<IPaymentService>();
        shop.BuyProduct(shop.PaymentConfig().Packages.front().BundleId);
    }
};

TEST_F(MishapsTest, AFullDiskFailsNoPurchaseAndIsToldOnce) {
    Start(1);
    Complaints.Expect("service is not initialized");
    Complaints.Expect("can't be saved");
    std::vector<bool> results;
    The<IPaymentService>().OnPurchase += [&](bool success, auto&&...) { results.push_back(success); };
    const int gold = Gold();
    FillDisk();
    Buy();
    Answer("OK");
    PlayFor(10);
    EXPECT_EQ(results, std::vector{true});
    const int bought = Gold();
    EXPECT_GT(bought, gold);
    EXPECT_FALSE(NativeDialog::Current());
    EXPECT_NE(Preferences::GetString("StorePayments"), "{}") << "not yet confirmed";

    MakeRoom();
    PlayFor(4);
    FillDisk(); // again, which is no news
    Preferences::SetInt("again", 1);
    Preferences::Save();
    PlayFor(1);
    EXPECT_TRUE(Preferences::IsSaveOwed());
    EXPECT_FALSE(NativeDialog::Current());

    MakeRoom();
    PlayFor(4);
    Kill();
    Start(1);
    EXPECT_EQ(Gold(), bought);
    EXPECT_EQ(Preferences::GetString("StorePayments"), "{}");
}

TEST_F(MishapsTest, ADamagedListOfPaymentsStopsNoPurchase) {
    Start(1);
    Complaints.Expect("service is not initialized");
    Complaints.Expect("open payments");
    Preferences::SetString("StorePayments", "{\"a");
    const int gold = Gold();
    Buy();
    Await("the gold", [&] { return Gold() > gold; });
}

TEST_F(MishapsTest, ADamagedByteInsideASectionCostsNoLevel) {
    PreparePlayer(15);
    Start(15);
    Quit();
    const std::string unsummed =
        Replace(*Files::Read(File()), R"("Checksum")", "//"); // as older versions write
    Files::Write(File(), Replace(unsummed, R"("playerData": "{)", R"("playerData": "!)"));
    Complaints.Expect("playerData can't be read");
    Preferences::Reload();
    Start(15);
    EXPECT_EQ(Player().playerData.GetLevel(), 15);
}

TEST_F(MishapsTest, UselessPacksWithGoodChecksumsStopNoStart) {
    Complaints.Expect("Failed to load");
    const fs::path builtIn = Files::AssetFolders().back() / "Data/DataPacks";
    for (const char* useless : {"{}", "null", R"({"data": []})"}) {
        auto& packs = EncryptedResourceProvider::Instance();
        for (const auto& pack : fs::recursive_directory_iterator(builtIn / "config"))
            if (pack.path().extension() == ".json")
                packs.Encrypt(useless, packs.VersionFolder() / pack.path().lexically_relative(builtIn));
        packs.Save();
        Start(1);
        PlayMove();
        Quit();
    }
}

TEST_F(MishapsTest, OnlyTheGamesOwnPacksAreDeleted) {
    const fs::path foreign = Files::DataFolder() / "Data/taxes/2025.txt";
    Files::Write(foreign, "mine");
    auto& packs = EncryptedResourceProvider::Instance();
    packs.Encrypt("{}", packs.VersionFolder() / "config/a.json");
    packs.Reset();
    EXPECT_TRUE(fs::exists(foreign));
    EXPECT_FALSE(fs::exists(packs.VersionFolder()));
}

} // namespace
} // namespace Tallow
