/*
 * Tests how downloaded packs lie over the built-in ones: a test zips a few texts, hands the
 * archive to the provider or to PackStore, and reads the result back through the registry, a
 * loader or the decrypted file. Much of it is about failure, where damaged, refused, interrupted
 * or malformed data has to leave the earlier pack or the built-in data in force. The provider and
 * the registry are singletons, so the fixture resets them around a test, and a second
 * EncryptedResourceProvider plays the part of a restarted game.
 */
#include "data/config/CryptoService.h"
#include "data/config/LocalizationsLoader.h"
#include "data/config/PackStore.h"
#include "data/config/packs/BuildingViewData.h"
#include "data/economy/PaymentConfig.h"
#include "data/story/SavesManager.h"
#include "engine/QuillConfig.h"
#include "platform/core/Files.h"
#include "platform/core/GameRun.h"
#include "platform/core/Preferences.h"
#include "tests/data/BuiltInPacks.h"
#include "tests/framework/LogLines.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zip.h>

using namespace Tallow;

namespace {

std::string Zip(const std::vector<std::pair<std::string, std::string>>& files) {
    auto path = Files::DataFolder() / "pack.zip";
    // ZIP_CREATE opens an archive that already exists, so a leftover would lend its entries to the
    // new one.
    std::filesystem::remove(path);
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    // The last argument 0 means that libzip borrows the text instead of owning it. It is read only
    // in zip_close, so files must stay alive until then.
    for (const auto& [name, text] : files)
        zip_file_add(zip, name.c_str(), zip_source_buffer(zip, text.data(), text.size(), 0),
                     ZIP_FL_ENC_UTF_8);
    zip_close(zip);
    return *Files::Read(path);
}

class DataPacksTest : public testing::Test {
protected:
    EncryptedResourceProvider& packs = EncryptedResourceProvider::Instance();
    // Where payments.json lands when a pack is installed under the key config/common.
    std::filesystem::path file = EncryptedResourceProvider::VersionFolder() / "config/common/payments.json";
    BuiltInPacks builtInPacks;
    // The folders from before the test. BuildIn starts from this copy, so calling it twice still
    // adds the extra folder once.
    std::vector<std::filesystem::path> assets = Files::AssetFolders();

    DataPacksTest() { packs.Reset(); }
    // This body runs before the members are destroyed, so the asset folders are the usual ones
    // again when builtInPacks reloads the registry.
    ~DataPacksTest() override {
        std::filesystem::remove_all(Files::DataFolder() / "assets");
        Files::SetAssetFolders(assets);
    }

    /// Puts a text in place of a built-in file.
    void BuildIn(const std::string& path, std::string_view text) {
        auto folders = assets;
        folders.insert(folders.begin(), Files::DataFolder() / "assets");
        Files::SetAssetFolders(folders);
        Files::Write(folders[0] / "Data/DataPacks/config" / path, text);
    }
    static std::vector<int> Levels() {
        std::vector<int> levels;
        for (const LevelContainer& level : DataManager::Load(DataLoader())) levels.push_back(level.Level);
        return levels;
    }

    // Reloads the registry first, so the number tells which payments.json wins at this moment.
    static int Price() {
        DataHolder::Instance().LoadConfigs();
        return DataHolder::Instance().TryGetData<PaymentConfig>()->StartDiscountLevel;
    }
};

TEST_F(DataPacksTest, ADownloadedPackWinsUntilItIsDamaged) {
    int builtIn = Price();
    packs.EncryptZip(Zip({{"payments.json", R"({"StartDiscountLevel": 77})"}}), "config/common");
    packs.Save();
    // Fetched before the next LoadConfigs, so it is still the built-in record although the pack is
    // already on disk.
    auto old = DataHolder::Instance().TryGetData<PaymentConfig>();
    EXPECT_EQ(Price(), 77);
    EXPECT_EQ(old->StartDiscountLevel, builtIn) << "a record that someone holds stays as it was";
    EXPECT_EQ(EncryptedResourceProvider().Decrypt(file), R"({"StartDiscountLevel": 77})")
        << "also after a restart";

    std::string bytes = *Files::Read(file);
    EXPECT_EQ(bytes.find("Discount"), std::string::npos);
    // One flipped bit keeps the length, so only a look at the content can tell that the file is
    // damaged.
    bytes[3] ^= 1;
    Files::Write(file, bytes);
    EXPECT_EQ(Price(), builtIn);

    packs.Encrypt("{\"StartDiscountLevel\": ", file); // whole, but no JSON
    EXPECT_EQ(Price(), builtIn);
}

TEST_F(DataPacksTest, ARefusedPackLeavesTheOldOneAsItWas) {
    packs.EncryptZip(Zip({{"payments.json", "old"}}), "config/common");
    std::string good = Zip({{"payments.json", "new"}});
    std::string damaged =
        Zip({{"payments.json", "new"}, {"rateus.json", "short"}}); // too short to be compressed
    // The entry is stored as plain bytes, so it can be found in the archive. The new word is just
    // as long: the structure stays valid and only the entry's checksum no longer fits.
    damaged.replace(damaged.find("short"), 5, "sport");
    // The good entry comes first: if unpacking went straight into place and stopped at the bad
    // name, "new" would already have replaced "old".
    auto beside = [](const std::string& name) { return Zip({{"payments.json", "new"}, {name, "{}"}}); };
    for (const std::string& archive :
         {beside("../x"), beside("/x"), beside("a/x"), beside(std::string(300, 'x')), beside("..\\x"),
          damaged, std::string("no zip")})
        EXPECT_THROW(packs.EncryptZip(archive, "config/common"), FormatError);
    // The archive is a good one here, so the key alone must be the reason for the refusal.
    for (const char* key : {"", "/etc", "config/..", "config//common", "."})
        EXPECT_THROW(packs.EncryptZip(good, key), FormatError) << key;
    EXPECT_EQ(packs.Decrypt(file), "old");
    EXPECT_FALSE(std::filesystem::exists(file.parent_path() / "../x"));

    packs.EncryptZip(Zip({{"rateus.json", "{}"}}), "config/common");
    EXPECT_FALSE(std::filesystem::exists(file)) << "a good one replaces it whole";
}

TEST_F(DataPacksTest, ALinkAmongThePacksIsReplacedAndItsTargetStaysAsItWas) {
    const auto elsewhere = Files::DataFolder() / "elsewhere";
    // The link stands above the pack's folder, at the folder itself, or at drafts. Through config
    // the pack would reach elsewhere/common/payments.json, through config/common it would reach
    // elsewhere/payments.json, hence a file of one's own at both.
    for (const char* link : {"config", "config/common", "drafts"}) {
        // Creating a link throws if something is already in its place, so the round before has to
        // be cleared away.
        packs.Reset();
        for (const char* own : {"payments.json", "common/payments.json", "common/novel.txt"})
            Files::Write(elsewhere / own, "mine");
        const auto place = EncryptedResourceProvider::VersionFolder() / link;
        std::filesystem::create_directories(place.parent_path());
        std::filesystem::create_directory_symlink(elsewhere, place);

        packs.EncryptZip(Zip({{"payments.json", "new"}}), "config/common");
        EXPECT_EQ(packs.Decrypt(file), "new") << link;
        for (const char* own : {"payments.json", "common/payments.json", "common/novel.txt"})
            EXPECT_EQ(Files::Read(elsewhere / own), "mine") << link << ": " << own;
    }
    std::filesystem::remove_all(elsewhere);
}

TEST_F(DataPacksTest, APackLeavesThoseBelowItAlone) {
    PackStore::Keep({"config/common", "a", Zip({{"payments.json", R"({"StartDiscountLevel": 77})"}})});
    PackStore::Keep({"levels/00000_00006", "b", Zip({{"level_00001.bytes", "level"}})});
    PackStore::InstallKept();
    // A pack replaces its folder whole, and these two folders contain the packs installed above.
    // The inner packs must survive that, both as files and as entries in Installed.
    for (const char* parent : {"config", "levels"}) {
        PackStore::Keep({parent, "c", Zip({{"notes.json", "{}"}})});
        PackStore::InstallKept();
    }
    EXPECT_EQ(Price(), 77);
    EXPECT_EQ(PackStore::Installed(),
              (PackStore::Map{
                  {"config/common", "a"}, {"levels/00000_00006", "b"}, {"config", "c"}, {"levels", "c"}}));
}

TEST_F(DataPacksTest, AKilledGameFindsTheOldPackOrTheNewOne) {
    // Fetches a pack in the two steps of the game, first keeping the archive and then installing
    // it. The doubled braces come out single, so 88 gives {"StartDiscountLevel": 88}.
    const auto fetch = [](int price) {
        PackStore::Keep({"config/common", std::to_string(price),
                         Zip({{"payments.json", Format("{{\"StartDiscountLevel\": {0}}}", price)}})});
        PackStore::InstallKept();
    };
    fetch(77);
    // A piece of a log line at which the game is killed, and the price that the next start must
    // find. Killed at the first, it still has the old 77; from the second on, the new 88 is
    // completed.
    const std::pair<const char*, int> moments[] = {
        {"kept/map.json", 77}, {"Save to path", 88}, {"drafts/payments.json", 88}, {"levels/data.json", 88}};
    for (const auto& [moment, price] : moments) {
        // The child is a copy of this process that shares the files on disk but not the memory, so
        // it can die in the middle of an install while the test goes on.
        const pid_t game = fork();
        if (game == 0) {
            LogLines::SetListener([&](const QLog::Entry& entry) {
                // SIGKILL can't be caught: no destructor runs and no buffer is flushed, just as
                // when the system ends a game.
                if (entry.Message.find(moment) != entry.Message.npos) raise(SIGKILL);
            });
            fetch(88);
            // Reached only if the log line never came. The child then ends normally, WIFSIGNALED
            // is false and the check names the moment. _exit keeps the child from running the rest
            // of the tests.
            _exit(0);
        }
        int end = 0;
        waitpid(game, &end, 0);
        EXPECT_TRUE(WIFSIGNALED(end)) << moment;
        // The parent now plays the next start: it ends its own run, reads the preferences that the
        // child left and installs what was kept.
        GameRun::End();
        Preferences::Reload();
        PackStore::InstallKept();
        EXPECT_EQ(Price(), price) << moment;
        // Back to the old price, so that the next moment starts from the same state.
        fetch(77);
    }
}

TEST_F(DataPacksTest, AnUpdateKeepsTheLevelsThatItLacks) {
    namespace fs = std::filesystem;
    const fs::path earlier = Files::DataFolder() / "Data/0.9.0", now = packs.VersionFolder();
    // Three cases: a level that the update has built in, a level that it lacks, and a file that is
    // no level. Only the second may be taken over.
    const fs::path known = "levels/00000_00006/level_00001.bytes",
                   published = "levels/111_120/level_00112.bytes",
                   table = "levels/config/blockerEntities.json", shop = "config/common/payments.json";
    Files::Write(earlier / ".tallowmere", "");
    for (const fs::path& one : {known, published, shop}) packs.Encrypt("old", earlier / one);
    packs.Encrypt(R"({"level_00001": "Old", "level_00112": "Rope"})", earlier / table);
    packs.Save();

    PackStore::TakeOverLevels();
    // A new provider can read the file only if its checksum was saved along with the move.
    EXPECT_EQ(EncryptedResourceProvider().Decrypt(now / published), "old");
    EXPECT_FALSE(fs::exists(now / known) || fs::exists(now / shop)) << "it brings its own";
    // The tables are merged by key: level_00112 comes from the earlier version, while level_00001
    // must not bring back its old value.
    const auto blockers = FromJson<OrderedMap<std::string, std::string>>(packs.Decrypt(now / table).value());
    EXPECT_EQ(blockers.at("level_00112"), "Rope");
    EXPECT_NE(blockers.ValueOr("level_00001", ""), "Old");
    EXPECT_FALSE(fs::exists(earlier));
    EXPECT_TRUE(PackStore::Installed().empty()) << "all is fetched anew";
}

TEST_F(DataPacksTest, ABoardOfAnotherSizeIsRefused) {
    // The first size is impossible by itself; the second is the right one with its sides swapped.
    // A positive CountMax then shows that the whole record is the built-in one, not a refused one
    // with its size corrected.
    for (const char* size : {R"({"Rows": -1})", R"({"Cols": 9, "Rows": 12})"}) {
        packs.EncryptZip(Zip({{"settings.json", size}}), "config/settings");
        DataHolder::Instance().LoadConfigs();
        const auto settings = DataHolder::Instance().TryGetData<QuillEngine::QuillSettings>();
        EXPECT_EQ(settings->Cols, 12);
        EXPECT_EQ(settings->Rows, 9);
        EXPECT_GT(settings->GeneratorCheat.CountMax, 0) << "the built-in ones";
    }
}

TEST_F(DataPacksTest, AFileIsRefusedAfterARestartUnlessItsChecksumWasSaved) {
    // Without a call to Save the checksum is known to this provider alone.
    packs.Encrypt("{}", file);
    EXPECT_FALSE(EncryptedResourceProvider().Decrypt(file));
}

TEST_F(DataPacksTest, AMalformedBuiltInPackEndsNoLoad) {
    // The first member is valid and the second has the wrong type. A price of 3 would mean that a
    // half-read record was kept.
    BuildIn("common/payments.json", R"({"StartDiscountLevel": 3, "Packages": 7})");
    BuildIn("building_colors/Home.json", "");
    EXPECT_EQ(Price(), 0) << "nothing of it is taken";
    auto& registry = DataHolder::Instance();
    EXPECT_TRUE(registry.TryGetData<BuildingViewData>(BuildingType::Home)->Views.empty());
    EXPECT_FALSE(registry.TryGetData<BuildingViewData>(BuildingType::Forest)->Views.empty())
        << "the last of all";
}

TEST_F(DataPacksTest, DownloadedLevelsCountAllOrNone) {
    auto builtIn = Levels();
    // File names and level numbers run in opposite order, so the expected 1, 2 shows that the
    // number decides.
    packs.EncryptZip(Zip({{"a.json", R"({"Level": 2})"}, {"b.json", R"({"Level": 1})"}}),
                     "config/serialized_levels");
    EXPECT_EQ(Levels(), (std::vector<int>{1, 2}));
    packs.EncryptZip(Zip({{"a.json", R"({"Level": 2})"}, {"b.json", "{"}}), "config/serialized_levels");
    EXPECT_EQ(Levels(), builtIn);

    // The broken download is still in place, so Levels goes by the built-in files, where one bad
    // file costs only itself.
    BuildIn("serialized_levels/level_00002.json", "{");
    std::erase(builtIn, 2);
    EXPECT_EQ(Levels(), builtIn) << "of the built-in ones only the bad one is missing";
}

TEST_F(DataPacksTest, TheTownsRecordsComeBackFromAPackAsTheyWereBuilt) {
    DataLoader loader;
    auto objects = loader.Load<ObjectsData>("config/common/objects");
    auto levels = DataManager::Load(loader);
    auto folder = Files::DataFolder() / "assets/saves";
    // Save has to clear this away; otherwise it would be zipped with the rest and level 999 would
    // turn up in the comparison below.
    Files::Write(folder / "level_00999.json", R"({"Level": 999})"); // of an earlier story
    SavesManager::Save(SavesManager::GetNewSavesContainers(objects, levels), folder);
    std::string built = ToJson(SavesManager::Load(loader, objects, levels));

    std::vector<std::pair<std::string, std::string>> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        files.emplace_back(entry.path().filename(), *Files::Read(entry));
    packs.EncryptZip(Zip(files), "config/serialized_saves");
    // With no objects and no levels given, there is nothing to rebuild the records from: they must
    // come from the pack.
    EXPECT_EQ(ToJson(SavesManager::Load(loader, {}, {})), built);
}

TEST_F(DataPacksTest, EveryLanguageKeepsItsPlaceAndFallsBackOnEnglish) {
    auto builtIn = LocalizationsLoader().Load();
    std::filesystem::create_directories(EncryptedResourceProvider::VersionFolder() / "config/localizations");
    EXPECT_TRUE(LocalizationsLoader().Load() == builtIn) << "an empty folder of downloads";

    BuildIn("localizations/1-RU.json", "{");
    // The number before the dash is the place in the list. The broken table at 1 becomes a copy of
    // English at 0, so the languages behind it don't move up.
    builtIn[1] = builtIn[0];
    EXPECT_TRUE(LocalizationsLoader().Load() == builtIn);

    // The second table lacks "no", which is filled in from the English one of the same download.
    packs.EncryptZip(Zip({{"0.json", R"({"yes": "Yes", "no": "No"})"}, {"1.json", R"({"yes": "Да"})"}}),
                     "config/localizations");
    EXPECT_EQ(LocalizationsLoader().Load().at(1), (LocalizationTable{{"yes", "Да"}, {"no", "No"}}));
}

TEST_F(DataPacksTest, ATableThatIsPublishedAloneReplacesItsOwn) {
    auto expected = LocalizationsLoader().Load();
    packs.EncryptZip(Zip({{"3-FR.json", R"({"yes": "Oui"})"}}), "config/localizations");
    const auto tables = LocalizationsLoader().Load();
    EXPECT_EQ(tables.at(3).at("yes"), "Oui");
    // The French table is taken as loaded, so the comparison is about the others: a pack with one
    // language must leave them alone.
    expected[3] = tables[3];
    EXPECT_TRUE(tables == expected);
}

TEST(CryptoServiceTest, WritesDigestsAsTheServerDoes) {
    // The well-known SHA-1 example, in lower-case hexadecimal digits.
    EXPECT_EQ(CryptoService().SHA1HashStringForUTF8String("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
}

TEST_F(DataPacksTest, WithoutItsKeyTheCacheStartsAnew) {
    packs.Encrypt("{}", file);
    Preferences::DeleteKey("ResourcesInfo");
    // Creating it is the step under test: the constructor finds no saved information and deletes
    // the files that it could no longer read.
    EncryptedResourceProvider next;
    EXPECT_FALSE(std::filesystem::exists(file));
}

} // namespace
