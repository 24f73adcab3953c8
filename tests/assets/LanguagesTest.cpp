#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Files.h"
#include "platform/core/Json.h"

#include <gtest/gtest.h>

#include <set>

namespace Tallow {
namespace {

const std::filesystem::path& Source() { return Files::AssetFolders().back(); }

LocalizationTable Read(const std::filesystem::path& file) {
    return FromJson<LocalizationTable>(*Files::Read(file));
}

std::vector<std::filesystem::path> Tables() {
    std::vector<std::filesystem::path> files;
    for (const auto& file :
         std::filesystem::directory_iterator(Source() / "Data/DataPacks/config/localizations"))
        files.push_back(file);
    std::sort(files.begin(), files.end());
    return files;
}

/// All that stands between two marks, in any order.
std::multiset<std::string> Between(std::string_view text, std::string_view begin, char end) {
    std::multiset<std::string> found;
    for (size_t at = text.find(begin); at != text.npos; at = text.find(begin, at + 1)) {
        std::string_view rest = text.substr(at + begin.size());
        found.emplace(rest.substr(0, rest.find(end)));
    }
    return found;
}

TEST(LanguagesTest, TheTablesStandInTheOrderOfTheLanguages) {
    auto files = Tables();
    ASSERT_EQ(files.size(), EnumValues<LocalizationLanguage>().size());
    for (auto language : EnumValues<LocalizationLanguage>())
        EXPECT_TRUE(files[size_t(language)].stem().string().ends_with(EnumName(language)));
}

TEST(LanguagesTest, TranslationsSayWhatTheEnglishTextSays) {
    auto files = Tables();
    LocalizationTable english = Read(files[0]);
    for (const auto& file : files)
        for (const auto& [key, text] : Read(file)) {
            EXPECT_EQ(key, ToLower(key)) << file;
            ASSERT_TRUE(english.contains(key)) << file << " has a key that English lacks: " << key;
            EXPECT_EQ(Between(text, "{", '}'), Between(english[key], "{", '}')) << file << ": " << key;
        }
}

TEST(LanguagesTest, EnglishHasEveryKeyThatTheCodeNames) {
    LocalizationTable english = Read(Tables()[0]);
    for (const char* folder :
         {"framework", "data", "toolkit", "match3", "ui", "town", "server", "economy", "events", "app"}) {
        auto sources = Source().parent_path() / folder;
        if (!std::filesystem::exists(sources)) continue;
        for (const auto& file : std::filesystem::recursive_directory_iterator(sources)) {
            if (file.path().extension() != ".cpp") continue;
            for (const std::string& key : Between(*Files::Read(file), "Localize(\"", '"'))
                EXPECT_TRUE(english.contains(ToLower(key))) << file.path() << ": " << key;
        }
    }
}

} // namespace
} // namespace Tallow
