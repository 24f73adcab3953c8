/*
 * Checks where level data comes from: built-in files, downloaded ones that replace them, or a
 * designer's working copy. Tests place files in the folders that the providers search and compare
 * the bytes or tables they get back. Level files are looked up at each read, while a changed table
 * needs another Init.
 */
#include "data/progress/LevelProvider.h"

#include "data/config/EncryptedResourceProvider.h"
#include "data/resources/DaysDataContainer.h"
#include "platform/core/Files.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

struct LevelProviderTest : testing::Test {
    LevelProviderTest() {
        // Levels lie in folders named after the ranges of the days, such as 00007_00013 for level
        // 8, so the days are loaded before the provider.
        DaysDataContainer::Instance()->Init();
        provider.Init();
    }
    ~LevelProviderTest() override {
        // Removes the downloads, which would otherwise replace built-in levels in the next test.
        std::filesystem::remove_all(EncryptedResourceProvider::VersionFolder() / "levels");
    }

    static std::string Read(ILevelProvider& from, int level) {
        auto bytes = from.GetLevelData({level});
        return {bytes.begin(), bytes.end()};
    }
    LevelProvider provider;
};

TEST_F(LevelProviderTest, ADownloadedLevelWinsUntilItIsDamaged) {
    std::string builtIn = Read(provider, 8);
    auto file = EncryptedResourceProvider::VersionFolder() / "levels/00007_00013" / "level_00008.bytes";
    // Level 9 serves as the new content of level 8: it is a valid level and differs from the
    // built-in one.
    std::string newer = Read(provider, 9);
    // An intact file is not enough; its content must also be a level, or the built-in one is used.
    EncryptedResourceProvider::Instance().Encrypt("no level, with a good checksum", file);
    EXPECT_EQ(Read(provider, 8), builtIn);
    EncryptedResourceProvider::Instance().Encrypt(newer, file);
    EXPECT_EQ(Read(provider, 8), newer);
    // Written without Encrypt, so the file itself cannot be read as a download.
    Files::Write(file, "damaged");
    EXPECT_EQ(Read(provider, 8), builtIn);
}

TEST_F(LevelProviderTest, ADownloadedTableReplacesTheWholeBuiltInOne) {
    auto file = EncryptedResourceProvider::VersionFolder() / "levels/config" / "goals.json";
    EncryptedResourceProvider::Instance().Encrypt(R"({"level_00002": [{"Count": 7}]})", file);
    provider.Init();
    ASSERT_EQ(provider.GoalsData.size(), 1u);
    EXPECT_EQ(provider.GoalsData.at("level_00002").at(0).Count, 7);
}

TEST_F(LevelProviderTest, BeyondTheLastLevelThereIsTheLastOne) {
    // Counting gives the last level as long as the numbers run from 1 without gaps; level_00000 is
    // left out.
    int last = int(std::ranges::count_if(provider.GoalsData, [](auto& entry) {
        return entry.first.starts_with("level_") && entry.first != "level_00000";
    }));
    EXPECT_NE(Read(provider, last - 1), Read(provider, last));
    for (int level : {last + 1, 2'000'000'000}) EXPECT_EQ(Read(provider, level), Read(provider, last));
    EXPECT_THROW(Read(provider, 0), NotFoundError);
}

TEST_F(LevelProviderTest, ADesignerPlaysAWorkingCopy) {
    auto folder = Files::DataFolder() / "m3-levels/levels";
    Files::Write(folder / "config/goals.json", R"({"level_00003": []})");
    Files::Write(folder / "config/blockerEntities.json", R"({"level_00003": "Rope"})");
    Files::Write(folder / "00000_00006/level_00003.bytes", "draft");
    EditorLevelProvider editor(Files::DataFolder());
    editor.Init();
    EXPECT_EQ(editor.BlockEntities.at("level_00003"), "Rope");
    // The working copy is read as it is, neither encrypted nor checked. A level that it lacks is
    // an error and does not fall back to the built-in one.
    EXPECT_EQ(Read(editor, 3), "draft");
    EXPECT_THROW(Read(editor, 4), NotFoundError);
}

} // namespace
} // namespace Tallow
