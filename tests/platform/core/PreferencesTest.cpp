#include "platform/core/Preferences.h"
#include "platform/core/Files.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

namespace fs = std::filesystem;

struct PreferencesTest : testing::Test {
    PreferencesTest() {
        Files::SetDataFolder(folder);
        Preferences::Reload();
    }
    ~PreferencesTest() {
        Files::SetDataFolder(before);
        Preferences::Reload();
        fs::remove_all(folder);
    }
    static void SaveLevel(int level) {
        Preferences::SetInt("level", level);
        Preferences::Save();
    }
    void Damage(std::string_view content) {
        Files::Write(file, content);
        Preferences::Reload();
    }
    const fs::path before = Files::DataFolder(), folder = before / "own", file = folder / "preferences.json";
};

TEST_F(PreferencesTest, WhatIsSavedSurvivesTheProcess) {
    std::string large(200'000, 'x');
    Preferences::SetString("state", large);
    Preferences::SetString("name", "Zo\xeb \xed\xa0\x80 ë");
    Preferences::SetFloat("volume", 0.7f);
    SaveLevel(7);
    Preferences::SetInt("level", 8); // not saved
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetString("state"), large);
    EXPECT_EQ(Preferences::GetString("name"), "Zo? ??? ë");
    EXPECT_EQ(Preferences::GetInt("level"), 7);
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.7f);
    EXPECT_EQ(Preferences::GetInt("state", 3), 3) << "a text that is no number counts as absent";
    EXPECT_EQ(fs::status(file).permissions(), fs::perms(0600));
}

TEST_F(PreferencesTest, WhatAFrameSavesReachesTheDiskTogether) {
    SaveLevel(7);
    const auto before = Files::Read(file);
    {
        const Preferences::SaveTogether frame;
        SaveLevel(8);
        EXPECT_TRUE(Preferences::IsSaveOwed());
        EXPECT_EQ(Files::Read(file), before);
    }
    EXPECT_FALSE(Preferences::IsSaveOwed());
    EXPECT_NE(Files::Read(file), before);
}

TEST_F(PreferencesTest, DamageCostsOneSaveAtMostAndEachDamagedFileIsKept) {
    SaveLevel(14);
    SaveLevel(15);
    for (const char* damaged : {"{\"level\": ", "null", "{\"level\": 15}"}) {
        Damage(damaged);
        EXPECT_EQ(Preferences::GetInt("level"), 14) << damaged;
        Preferences::Save();
    }
    EXPECT_EQ(Files::Read(folder / "preferences.damaged.json"), "{\"level\": ");
    EXPECT_EQ(Files::Read(folder / "preferences.damaged2.json"), "null");

    Damage(R"({"level": "15", "volume": []})");
    EXPECT_EQ(Preferences::GetInt("level"), 15) << "a bad value costs only its key";

    Preferences::DeleteHistory();
    EXPECT_EQ(std::vector<fs::path>(fs::directory_iterator(folder), {}), std::vector{file});
}

TEST_F(PreferencesTest, AFileThatCantBeOpenedIsAnErrorAndNoNewPlayer) {
    fs::create_directory(file); // unlike a mode, this stops root too
    EXPECT_THROW(Preferences::Reload(), Exception);
}

TEST_F(PreferencesTest, AFolderThatWasThereKeepsItsModeAndTakesOneGame) {
    fs::permissions(folder, fs::perms(0755));
    Files::SetDataFolder(folder);
    EXPECT_EQ(fs::status(folder).permissions(), fs::perms(0755));
    Files::LockDataFolder();
    EXPECT_THROW(Files::LockDataFolder(), Exception);
}

} // namespace
