/*
 * Publishes data packs on the sandbox and checks when the game fetches them, when they take effect
 * and what is kept if fetching fails. A test gives the same level different move limits, 77 and
 * then 88, so the number on the board or the level's data tells which pack is in use. Counting the
 * requests for .zip shows whether a pack was fetched again without need. A pack has to be
 * published before the Open that is to find it.
 */
#include "data/config/EncryptedResourceProvider.h"
#include "data/economy/PaymentService.h"
#include "platform/core/GameRun.h"
#include "server/sync/LevelsConfigProcessor.h"
#include "tests/app/server/ServerTest.h"

namespace Tallow {
namespace {

struct PacksTest : ServerTest {
    void PublishFirstLevel(int moves) { PublishLevel("00000_00006", 1, moves); }
    // Open gives the start-up the chance to fetch, and the second start plays the first level with
    // whatever is then in place. Each call thus meets the server anew, which the tests use to step
    // from one start to the next.
    std::string MovesAfterAStart() {
        Open();
        Quit();
        Start(1);
        return TextOf("Moves/Count");
    }
    /// What was fetched is now that of an earlier version.
    void UpdateGame() {
        namespace fs = std::filesystem;
        Quit();
        auto& packs = EncryptedResourceProvider::Instance();
        // The earlier folder is a sibling of the present one, so the walk below doesn't come
        // across the files it writes.
        const fs::path now = packs.VersionFolder(), earlier = now.parent_path() / "0.9.0";
        // Folders and files without an extension are passed over. That includes .tallowmere, since
        // a name that only begins with a dot has no extension for std::filesystem; it is moved by
        // itself below.
        for (const auto& file : fs::recursive_directory_iterator(now))
            if (auto content = file.path().has_extension() ? packs.Decrypt(file) : std::nullopt)
                packs.Encrypt(*content, earlier / file.path().lexically_relative(now));
        // Comes after the loop, as a rename doesn't create the target's folder, and before Delete,
        // which would take the file along.
        fs::rename(now / ".tallowmere", earlier / ".tallowmere");
        packs.Delete(now);
        packs.Save();
        GameRun::End();
    }
};

} // namespace

TEST_F(PacksTest, APublishedLevelIsFetchedOnceAndPlayed) {
    PublishFirstLevel(77);
    EXPECT_EQ(MovesAfterAStart(), "77");
    EXPECT_EQ(MovesAfterAStart(), "77");
    EXPECT_EQ(Sandbox().CountOf(".zip"), 1);
}

TEST_F(PacksTest, AFailedPackLeavesTheOldOneAndIsTriedAgain) {
    PublishFirstLevel(77);
    Open();
    PublishFirstLevel(88);
    Complaints.Expect("Error while downloading zip");
    // Each fault is used up by one start, so three starts in a row fail and keep 77. The start
    // after the loop gets 88 only if no failure marked the new pack as fetched.
    for (Fault fault : {Fault::CutAfter, Fault::Damage, Fault::BadGateway}) {
        Sandbox().Break(".zip", fault);
        EXPECT_EQ(MovesAfterAStart(), "77") << EnumName(fault);
    }
    EXPECT_EQ(MovesAfterAStart(), "88");
}

TEST_F(PacksTest, PacksThatTrickleInCountFromTheNextStart) {
    const auto level = [] { return The<ILevelProvider>().GetLevelData({1}); };
    PublishFirstLevel(77);
    Open();
    const auto old = level();
    PublishFirstLevel(88);
    Sandbox().Hold(".zip", 60);
    const double start = Clock::RealTime();
    // The pack is held for 60 seconds, yet the start has to be over within 20, so it can't wait
    // for the download.
    Open();
    EXPECT_LT(Clock::RealTime() - start, 20);
    EXPECT_EQ(level(), old);
    // Long enough for the held pack to arrive. The level still must not change during the visit;
    // 88 counts from the next start, and the total of two fetches shows that the late pack was
    // kept and not loaded again.
    PlayFor(60);
    EXPECT_EQ(level(), old);
    for (int starts = 0; starts < 2; ++starts) EXPECT_EQ(MovesAfterAStart(), "88");
    EXPECT_EQ(Sandbox().CountOf(".zip"), 2);
}

TEST_F(PacksTest, AnUnreadableMapWipesNothing) {
    PublishFirstLevel(77);
    Open();
    Complaints.Expect("Error while downloading map");
    // The first is no JSON at all; the second is, but has a word where the size in bytes belongs.
    for (const char* map : {"<html>", R"({"a": "a.zip?large"})"}) {
        Sandbox().AnswerWith("map.json", map);
        EXPECT_EQ(MovesAfterAStart(), "77") << map;
    }
}

TEST_F(PacksTest, AKeyThatLeavesTheFolderWritesNothing) {
    PublishFirstLevel(77);
    Open("other");
    // A genuine value is borrowed from the map, so that only the key is wrong. It has to be read
    // before AnswerWith replaces the map.
    std::string value = FromJson<std::map<std::string, std::string>>(
                            Finish(The<Downloader>().Get(Sandbox().Address() + "packs/map.json", {})))
                            .begin()
                            ->second;
    Sandbox().AnswerWith("map.json", ToJson(std::map<std::string, std::string>{{"../x", value}}));
    Complaints.Expect("../x");
    // Uses another data folder, as the one above has already taken the level under its proper key.
    Open("first");
    for (const auto& file : std::filesystem::recursive_directory_iterator(Files::DataFolder()))
        EXPECT_THAT(file.path().filename().string(),
                    testing::AllOf(testing::Ne("x"), testing::Ne("level_00001.bytes")));
}

TEST_F(PacksTest, TellsHowMuchThereIs) {
    Open();
    // An entry's size follows the question mark, and b without one adds nothing to the 2097152
    // bytes, or 2.00 Mb. In the last case 1048570 + 5 is one byte short of a megabyte, so the unit
    // stays Kb although the number rounds up to 1024.00.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"{}", 0, "1 Mb"},
        {R"({"a": "a?2097152", "b": "b"})", 2, "2.00 Mb"},
        {R"({"a": "a?1048570", "b": "b?5"})", 2, "1024.00 Kb"}};
    for (const auto& [map, count, size] : cases) {
        Sandbox().AnswerWith("map.json", map);
        Finish(The<LevelsConfigProcessor>().Process());
        EXPECT_EQ(The<LevelsConfigProcessor>().NewPacksCount(), count);
        EXPECT_EQ(The<LevelsConfigProcessor>().DataPacksSize(), size);
    }
}

TEST_F(PacksTest, AfterAnUpdateAPublishedLevelServesUntilItIsFetchedAnew) {
    constexpr int Published = 105;
    const auto level = [] { return The<ILevelProvider>().GetLevelData({Published}); };
    PublishLevel("00102_00110", Published, 77);
    Open();
    const auto old = level();
    UpdateGame();
    Device.StartsOffline = true;
    // Offline, the level can only come from what was fetched before the update. The second start
    // shows that the first did not use it up or clear it away.
    for (int starts = 0; starts < 2; ++starts) {
        Open();
        EXPECT_EQ(level(), old);
    }
    PublishLevel("00102_00110", Published, 88);
    Device.StartsOffline = false;
    Open();
    EXPECT_NE(level(), old);
    EXPECT_EQ(Sandbox().CountOf(".zip"), 2);
}

TEST_F(PacksTest, AnotherDeviceWithANewerGameCostsNoPack) {
    PublishFirstLevel(77);
    Open();
    Player().generalData.SetPreviousAndroidClientVersion("9.0.0"); // it comes with the cloud copy
    Synchronize();
    EXPECT_EQ(MovesAfterAStart(), "77");
    EXPECT_EQ(Sandbox().CountOf(".zip"), 1);
}

TEST_F(PacksTest, NewProductsAndTextsCountInTheVisitThatBringsThem) {
    const std::string folder = "Data/DataPacks/config/";
    // Both files start from the shipped ones, so the purchase and the text below work only if the
    // published versions were loaded, and without a second boot.
    std::string shop = Files::ReadAsset(folder + "common/payments.json");
    auto texts = FromJson<LocalizationTable>(Files::ReadAsset(folder + "localizations/0-EN.json"));
    texts["ok_message_alert_button"] = "Fine";
    Sandbox().Publish("config/common", "payments.json", Replace(shop, "kvo.tallowmere.pack1", "kvo.new"));
    Sandbox().Publish("config/localizations", "0-EN.json", ToJson(texts));
    BootIntoTown();
    EXPECT_EQ(LocalizationExtensions::Localize("ok_message_alert_button"), "Fine");
    const int gold = Gold();
    The<IPaymentService>().BuyProduct("kvo.new");
    Await("the gold", [&] { return Gold() > gold; });
}

} // namespace Tallow
