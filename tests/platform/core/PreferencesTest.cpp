#include "platform/core/Preferences.h"
#include "platform/core/Files.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

TEST(PreferencesTest, SurvivesTheProcessAndForgivesDamage) {
    auto folder = std::filesystem::temp_directory_path() / ("preferences" + std::to_string(getpid()));
    Files::SetDataFolder(folder);
    std::string large(200'000, 'x');
    Preferences::SetString("state", large);
    Preferences::SetInt("level", 7);
    Preferences::SetFloat("volume", 0.7f);
    Preferences::Save();
    Preferences::SetInt("level", 8); // not saved
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetString("state"), large);
    EXPECT_EQ(Preferences::GetInt("level"), 7);
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.7f);
    EXPECT_EQ(Preferences::GetInt("state", 3), 3) << "a text that is no number counts as absent";

    auto file = folder / "preferences.json";
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600));
    Files::Write(file, "{\"level\": ");
    Preferences::Reload();
    EXPECT_FALSE(Preferences::HasKey("level"));
    EXPECT_TRUE(std::filesystem::exists(folder / "preferences.damaged.json"));
    std::filesystem::remove_all(folder);
}

} // namespace
