/*
 * Spoils what lies under a running or stopped game and checks that play goes on. A test usually
 * starts the game, breaks one thing by hand, names the complaints it expects and then plays, buys
 * or restarts. The damage is a blocked draft, a closed folder, a cut payment list, an altered save
 * or useless packs. Where a save is held up, the test first gives it room and a few seconds of
 * play, then kills the game, so that the restart can know only what reached the disk.
 */
#include "data/config/EncryptedResourceProvider.h"
#include "data/economy/PaymentService.h"
#include "data/resources/PlayerProfile.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/system/NativeDialog.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/Travel.h"

#include <linux/capability.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace Tallow {
namespace {

namespace fs = std::filesystem;

/// Else a root's game may read and write whatever it likes.
class WithoutPrivileges {
public:
    // Clears the bits in the effective set alone. The permitted set keeps them, which is what lets
    // the destructor raise them again without being refused.
    WithoutPrivileges() {
        syscall(SYS_capget, &_header, _before.data());
        auto fewer = _before;
        // The two capabilities have the numbers 1 and 2, so the mask is 2 | 4 = 6 and both lie in
        // the first of the two 32-bit words.
        fewer[0].effective &= ~(1u << CAP_DAC_OVERRIDE | 1u << CAP_DAC_READ_SEARCH);
        syscall(SYS_capset, &_header, fewer.data());
    }
    ~WithoutPrivileges() { syscall(SYS_capset, &_header, _before.data()); }

private:
    // Version 3 of this call describes 64 capabilities in two words, hence the array of two below.
    // The pid 0 means the calling thread, so threads that already run keep their rights.
    __user_cap_header_struct _header{_LINUX_CAPABILITY_VERSION_3, 0};
    std::array<__user_cap_data_struct, 2> _before{};
};

/// What disks and downloads do to a player.
struct MishapsTest : PlayTest {
    static fs::path File() { return Files::DataFolder() / "preferences.json"; }
    /// Nothing can be saved while the place of the draft is taken.
    static void FillDisk() { fs::create_directories(File() += ".new"); }
    // The draft's place is taken by an empty directory, which fs::remove deletes; it would throw
    // if something lay inside. File() returns a new path each time, so the += changes a temporary
    // only.
    static void MakeRoom() { fs::remove(File() += ".new"); }
    static void Buy() {
        auto& shop = The<IPaymentService>();
        shop.BuyProduct(shop.PaymentConfig().Packages.front().BundleId);
    }
};

// The purchase must succeed once and show its gold although nothing can be written. A second
// failure after a recovery must stay silent, and the restart must find the gold neither lost nor
// given twice.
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
    // "{}" is the empty list. The payment has to stay listed until the gold is on disk, or a kill
    // at this moment would lose what was paid for.
    EXPECT_NE(Preferences::GetString("StorePayments"), "{}") << "not yet confirmed";

    // The four seconds let the owed save succeed, so that the next failure is a new one and not
    // the old one going on.
    MakeRoom();
    PlayFor(4);
    FillDisk(); // again, which is no news
    Preferences::SetInt("again", 1);
    Preferences::Save();
    PlayFor(1);
    EXPECT_TRUE(Preferences::IsSaveOwed());
    EXPECT_FALSE(NativeDialog::Current());

    // The owed save must get through before the kill, because the last two checks read what the
    // new start has loaded.
    MakeRoom();
    PlayFor(4);
    Kill();
    Start(1);
    EXPECT_EQ(Gold(), bought);
    EXPECT_EQ(Preferences::GetString("StorePayments"), "{}");
}

TEST_F(MishapsTest, AFolderThatIsClosedDuringPlayIsCalledThatAndStopsNoLevel) {
    Start(8);
    Complaints.Expect("can't be saved");
    Complaints.Allow("Can't write an error report");
    Complaints.Allow("Writing analytics");
    {
        // Must come before the folder is closed and outlive the play inside it, else a root would
        // pass the closed permissions and no save would fail.
        const WithoutPrivileges limited;
        fs::permissions(Files::DataFolder(), fs::perms::none);
        The<PlayerProfile>().SetGold(77);
        Player().SaveData(UserDataContainer::All);
        PlayFor(0.5);
        EXPECT_TRUE(Reads("may not write to its folder"));
        Answer("OK");
        // The level is 8 before and after, so its number proves nothing. The handle turns empty
        // when the old scene is destroyed, which shows that the playable board is a new one.
        const Handle<Scene> before = &Scenes::Active();
        Travel::ToLevel(8);
        Await("the next board", [&] { return !before && IsPlayable(); });
        fs::permissions(Files::DataFolder(), fs::perms::owner_all);
    }
    PlayFor(4);
    Kill();
    Start(8);
    // 77 was set while the folder was closed, so it was kept in memory and written once the folder
    // opened.
    EXPECT_EQ(Gold(), 77);
}

TEST_F(MishapsTest, ADamagedListOfPaymentsStopsNoPurchase) {
    Start(1);
    Complaints.Expect("service is not initialized");
    Complaints.Expect("open payments");
    // A JSON object that ends inside its first key. It is set after the start, so that the
    // purchase has to cope with it.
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
    // One byte changes inside a text that itself holds JSON. The outer file still parses, and only
    // this section fails.
    Files::Write(File(), Replace(unsummed, R"("playerData": "{)", R"("playerData": "!)"));
    Complaints.Expect("playerData can't be read");
    Preferences::Reload();
    Start(15);
    EXPECT_EQ(Player().playerData.GetLevel(), 15);
}

TEST_F(MishapsTest, UselessPacksWithGoodChecksumsStopNoStart) {
    Complaints.Expect("Failed to load");
    const fs::path builtIn = Files::AssetFolders().back() / "Data/DataPacks";
    // All three are valid JSON but hold no usable data. They are written through the provider
    // itself, so their checksums match and only their content can give them away.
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
    // Without a pack there might be no version folder at all, and the last check would hold even
    // if Reset did nothing.
    packs.Encrypt("{}", packs.VersionFolder() / "config/a.json");
    packs.Reset();
    EXPECT_TRUE(fs::exists(foreign));
    EXPECT_FALSE(fs::exists(packs.VersionFolder()));
}

} // namespace
} // namespace Tallow
