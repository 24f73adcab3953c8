/*
 * Checks that saved preferences survive a reload, and that a damaged, missing or unwritable file
 * costs as little as possible. Each test starts in a fresh folder, where saves leave the current
 * file and the one before it side by side; tests break either of them on disk and reload to see
 * which values come back. Preferences and Files hold process-wide state, so a reload has to follow
 * each change made behind their back.
 */
#include "platform/core/Preferences.h"
#include "platform/core/Files.h"
#include "platform/core/Text.h"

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
        // The old folder goes back first, because a test may leave a file here on which Reload
        // throws.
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
    // Initialized in this order: before must be read while the old folder is still set, and the
    // other two build on it.
    const fs::path before = Files::DataFolder(), folder = before / "own", file = folder / "preferences.json";
};

TEST_F(PreferencesTest, WhatIsSavedSurvivesTheProcess) {
    std::string large(200'000, 'x');
    Preferences::SetString("state", large);
    // A lone \xeb is no UTF-8, nor are the three bytes of a surrogate; each bad byte becomes one
    // question mark.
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

    Preferences::DeleteKey("name");
    Preferences::Save();
    Preferences::Reload();
    EXPECT_FALSE(Preferences::HasKey("name"));
}

TEST_F(PreferencesTest, WhatAFrameSavesReachesTheDiskTogether) {
    SaveLevel(7);
    const auto before = Files::Read(file);
    {
        const Preferences::SaveTogether frame;
        // The save is held back until frame ends, so the file keeps its old bytes.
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
    // The file holds 15 and the earlier one 14. The third text is whole JSON, but its level is a
    // number and not a text, so it doesn't count either. 14 has to return each time, which it
    // couldn't if a save pushed a damaged file into the earlier one's place.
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
    // A default iterator is the end, so this lists the whole folder: the main file alone is left.
    EXPECT_EQ(std::vector<fs::path>(fs::directory_iterator(folder), {}), std::vector{file});
}

TEST_F(PreferencesTest, TheSaveBeforeTakesThePlaceOfAWholeFile) {
    const auto save = [](const char* level, const char* gold) {
        Preferences::SetString("level", level);
        Preferences::SetString("gold", gold);
        Preferences::Save();
    };
    const std::pair<const char*, std::function<void(std::string&)>> mishaps[] = {
        {"one digit", [](std::string& text) { text = Replace(text, "15", "19"); }},
        {"the sum's key", [](std::string& text) { text = Replace(text, "Checksum", "Chacksum"); }},
        {"the sum in quotes",
         [](std::string& text) {
             text = Replace(text, "\"Checksum\": ", "\"Checksum\": \"");
             // The sum is the last entry, so its closing quote goes before the last line break.
             text.insert(text.rfind('\n'), "\"");
         }},
        {"a line less", [](std::string& text) { text = Replace(text, "\"gold\": \"70\",", ""); }},
        {"nothing in it", [](std::string& text) { text = "{}"; }},
        {"nothing at all", [](std::string& text) { text.clear(); }}};
    for (const auto& [what, damage] : mishaps) {
        save("14", "900");
        save("15", "70");
        std::string text = *Files::Read(file);
        damage(text);
        Damage(text);
        // Both values must come from the same save; 15 900 or 14 70 would be a mixture.
        EXPECT_EQ(Preferences::GetString("level") + " " + Preferences::GetString("gold"), "14 900") << what;
        EXPECT_FALSE(Preferences::IsPatchwork()) << what;
    }
    save("15", "70");
    fs::remove(file);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("level"), 14) << "without a file";
    Preferences::Save();
    EXPECT_TRUE(fs::exists(file));

    // A file with no sum at all is taken as it is, unlike the one above whose sum's key is
    // misspelt.
    Damage(R"({"level": "77"})");
    EXPECT_EQ(Preferences::GetInt("level"), 77) << "by hand, or by an older version";
}

TEST_F(PreferencesTest, ASaveThatFailsCostsNotTheOneBefore) {
    SaveLevel(14);
    SaveLevel(15);
    const fs::path draft = folder / "preferences.json.new";
    // A folder in the draft's place makes both saves fail without a throw. The earlier file must
    // still hold 14 after them, and not the 15 of the main file.
    fs::create_directory(draft);
    for (int level : {16, 17}) SaveLevel(level);
    fs::remove(draft);
    Damage("{");
    EXPECT_EQ(Preferences::GetInt("level"), 14);
}

TEST_F(PreferencesTest, OfTwoDamagedFilesStaysWhatCanBeRead) {
    Preferences::SetString("name", "Zoë");
    SaveLevel(14);
    SaveLevel(15);
    // Puts a raw control character, which JSON forbids inside a text, in place of one value.
    const auto halve = [](const fs::path& path, std::string_view lost) {
        Files::Write(path, Replace(*Files::Read(path), lost, "\x01"));
    };
    halve(folder / "preferences.earlier.json", "14");
    halve(file, "Zoë");
    Preferences::Reload();
    EXPECT_TRUE(Preferences::IsPatchwork());
    // The earlier file lost its level and the main one its name, so each supplies what the other
    // lacks.
    EXPECT_EQ(Preferences::GetInt("level"), 15);
    EXPECT_EQ(Preferences::GetString("name"), "Zoë");
    EXPECT_TRUE(fs::exists(folder / "preferences.damaged2.json")) << "both are kept";
}

TEST_F(PreferencesTest, AFileThatCantBeOpenedIsAnErrorAtEachUseAndLeftAlone) {
    SaveLevel(14);
    fs::remove(file);
    const auto expectRefusal = [&](const char* what) {
        EXPECT_THROW(Preferences::Reload(), Exception) << what;
        EXPECT_THROW(Preferences::SetInt("level", 1), Exception) << what;
        // Must neither throw nor replace what stands at the path.
        Preferences::Save();
    };
    fs::create_directory(file); // unlike a mode, this stops root too
    expectRefusal("a folder");
    EXPECT_TRUE(fs::is_directory(file));
    fs::remove(file);
    fs::create_symlink(folder / "nowhere.json", file);
    expectRefusal("a link that leads nowhere");
    EXPECT_TRUE(fs::is_symlink(file));
    EXPECT_FALSE(fs::exists(folder / "nowhere.json"));
}

TEST_F(PreferencesTest, ALinkIsWrittenThrough) {
    SaveLevel(14);
    const fs::path target = folder / "elsewhere/save.json";
    fs::create_directory(target.parent_path());
    fs::rename(file, target);
    fs::create_symlink(target, file);
    Preferences::Reload();
    SaveLevel(15);
    SaveLevel(16);
    EXPECT_TRUE(fs::is_symlink(file));
    // The saves of 15 and 16 leave 15 here. Were this a second link to the target, emptying the
    // target would lose both.
    EXPECT_FALSE(fs::is_symlink(folder / "preferences.earlier.json"));
    Files::Write(target, "");
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("level"), 15);
}

TEST_F(PreferencesTest, AFolderThatWasThereKeepsItsModeAndTakesOneGame) {
    fs::permissions(folder, fs::perms(0755));
    Files::SetDataFolder(folder);
    EXPECT_EQ(fs::status(folder).permissions(), fs::perms(0755));
    Files::LockDataFolder();
    EXPECT_THROW(Files::LockDataFolder(), Exception);
}

} // namespace
