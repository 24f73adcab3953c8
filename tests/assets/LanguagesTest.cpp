/*
 * Compares the language tables with each other, with the code and with the data that show their
 * lines. Tables sorts the files, and the tests take the first as English, so they lean on the one
 * that checks this order. Keys and placeholders are found by searching plain text, without parsing
 * the code. The last test works out from the length of a line how long it has to stay.
 */
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Files.h"
#include "platform/core/Json.h"

#include <gmock/gmock.h>

#include <regex>
#include <set>

namespace Tallow {
namespace {

// The last asset folder is taken for the one in the source tree: its parent must hold the folders
// of the code.
const std::filesystem::path& Source() { return Files::AssetFolders().back(); }

LocalizationTable Read(const std::filesystem::path& file) {
    return FromJson<LocalizationTable>(*Files::Read(file));
}

std::vector<std::filesystem::path> Tables() {
    std::vector<std::filesystem::path> files;
    for (const auto& file :
         std::filesystem::directory_iterator(Source() / "Data/DataPacks/config/localizations"))
        files.push_back(file);
    // A directory is listed in no fixed order. Sorting puts English first and lets the number of a
    // language find its file.
    std::sort(files.begin(), files.end());
    return files;
}

/// All that stands between two marks, in any order.
std::multiset<std::string> Between(std::string_view text, std::string_view begin, char end) {
    // Repeats are kept, so a placeholder used twice in English must be used twice in a
    // translation. Between { and }, the text "{0} of {1}" gives 0 and 1.
    std::multiset<std::string> found;
    for (size_t at = text.find(begin); at != text.npos; at = text.find(begin, at + 1)) {
        std::string_view rest = text.substr(at + begin.size());
        // If the end mark is missing, everything up to the end of the text is taken.
        found.emplace(rest.substr(0, rest.find(end)));
    }
    return found;
}

/// The texts of the code, and of all assets but the tables themselves.
template <class Action>
void ForEachSource(const Action& action) {
    // The tests aren't among these folders, so a key that only a test names counts as unused. The
    // tables are skipped further down, because every key would be found in its own table.
    std::vector<std::filesystem::path> folders{Source()};
    for (const char* library : {"framework", "data", "toolkit", "analytics", "match3", "ui", "town", "server",
                                "economy", "events", "devtools", "app"})
        folders.push_back(Source().parent_path() / library);
    for (const auto& folder : folders)
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
            if (const auto kind = file.path().extension(); kind == ".cpp" || kind == ".h" || kind == ".json")
                if (file.path().parent_path().filename() != "localizations")
                    action(file.path(), *Files::Read(file));
}

/// The keys that the code puts together. A star stands for a number, or for a name that code or data know.
constexpr const char* BuiltKeys[] = {
    "*_language",
    "*_title_key",
    "*_level_title",
    "*_event_name",
    "*_event_announcement_header",
    "*_unlocked_window_content_key",
    // the board
    "collectcolor_*",
    "collectcell_*",
    "collectslot_*",
    "collectitem_*",
    "collecthoney_*",
    "collectroses_*",
    "fillfield_*",
    "pickapples_*",
    "collectcell_*_cooking_event",
    "collectslot_*_cooking_event",
    "bonus_*",
    "buy_bonus_header_*",
    "buy_bonus_description_*",
    "buy_booster_*_description",
    "cancel_bonus_*",
    "winners_event_win_attempt_*",
    "winners_event_lose_attempt_*",
    // the town and its helpers
    "build_*",
    "upgrade_*_key",
    "unlock_*_key",
    "unlock_area_*",
    "locker_area_*_tooltip_key",
    "*_carrier_title_key",
    "*_support_worker_key",
    "*_support_finished_key",
    "*_bonusgenerator_*",
    "*_amulet_window_header_key",
    "*_amulet_free_activation_key",
    "advantage_*",
    "closed_*_tooltip",
    "active_*_*_tooltip",
    "tut_new_booster_*_key",
    "tutorial_advantages_*",
    "tutorial_support_*",
    "tutorial_amulet_*",
    "achievement_decoration_comment_*_*_key",
    "achievement_decoration_end_comment_*_*_key",
    // the rest
    "android_*",
    "daily_window_day_*",
    "fortune_cookies_prediction_*",
    "no_*_description",
    "no_*_title",
    "sandbox_*_message",
    "sandbox_*_title",
    "update_letter_description_*",
    "update_letter_header_*",
    "update_letter_wishes_text_*",
};

TEST(LanguagesTest, TheTablesStandInTheOrderOfTheLanguages) {
    auto files = Tables();
    // Must stop the test when it fails: the loop below takes files by the number of the language
    // and would run past the end of a shorter list.
    ASSERT_EQ(files.size(), EnumValues<LocalizationLanguage>().size());
    for (auto language : EnumValues<LocalizationLanguage>())
        EXPECT_TRUE(files[size_t(language)].stem().string().ends_with(EnumName(language)));
}

TEST(LanguagesTest, EveryLanguageSaysWhatTheEnglishTextSays) {
    auto files = Tables();
    const LocalizationTable english = Read(files[0]);
    // English is compared with itself too, which brings its own quotes and dashes under the checks
    // below.
    for (const auto& file : files) {
        const LocalizationTable texts = Read(file);
        for (const auto& [key, text] : english) {
            // The next test looks keys up in lower case, so one with a capital would never be
            // found.
            EXPECT_EQ(key, ToLower(key));
            if (const auto translated = texts.find(key); translated == texts.end())
                ADD_FAILURE() << file << " lacks " << key;
            else
                EXPECT_EQ(Between(translated->second, "{", '}'), Between(text, "{", '}'))
                    << file << ": " << key;
        }
        for (const auto& [key, text] : texts) {
            EXPECT_TRUE(english.contains(key)) << file << " has a key that English lacks: " << key;
            EXPECT_EQ(text.find_first_of("'\""), text.npos) << file << " has a typewriter's quote: " << key;
            // Dashes that follow a hard space are taken out first; any dash still there has
            // something else before it.
            EXPECT_EQ(Replace(text, "\u00a0—", "").find("—"), text.npos)
                << file << " has a dash without a hard space, which may begin a line: " << key;
        }
    }
}

TEST(LanguagesTest, EveryTextIsAskedForAndEveryKeyInTheCodeHasOne) {
    const LocalizationTable english = Read(Tables()[0]);
    std::set<std::string> words;
    ForEachSource([&](const std::filesystem::path& file, const std::string& text) {
        // Sees only keys written out in the call: Localize("Shop_Title") is looked up as
        // shop_title.
        for (const std::string& key : Between(text, "Localize(\"", '"'))
            EXPECT_TRUE(english.contains(ToLower(key))) << file << ": " << key;
        const auto isInWord = [](char letter) { return std::isalnum(letter) || letter == '_'; };
        // Cuts the file into lower-case words: Show("Shop_Title", 2) leaves show, shop_title and
        // 2. A file that ends in other signs also adds an empty word, which fits no pattern below.
        for (auto at = text.begin(); at != text.end();) {
            const auto begin = std::find_if(at, text.end(), isInWord);
            at = std::find_if_not(begin, text.end(), isInWord);
            words.insert(ToLower(std::string(begin, at)));
        }
    });

    // A key counts as asked for when it stands anywhere as a whole word, even in a comment of the
    // code.
    std::set<std::string> unused;
    for (const auto& [key, text] : english)
        if (!words.contains(key)) unused.insert(key);
    for (const std::string built : BuiltKeys) {
        // Each star becomes a group, so bonus_* turns into bonus_([a-z0-9_]+).
        const std::regex pattern(std::regex_replace(built, std::regex("\\*"), "([a-z0-9_]+)"));
        // What stands for a star must itself be a known word: bonus_rooster passes only if rooster
        // occurs in the code or data. The first part is the whole key, so the check begins with
        // the second.
        const size_t fitting = std::erase_if(unused, [&](const std::string& key) {
            std::smatch parts;
            return std::regex_match(key, parts, pattern) &&
                   std::all_of(parts.begin() + 1, parts.end(),
                               [&](const std::string& part) { return words.contains(part); });
        });
        // Keys that fitted an earlier pattern are gone by now, so each pattern needs one that none
        // before it took, and the order of the list matters.
        EXPECT_GT(fitting, 0u) << "No text has a key like " << built;
    }
    for (const std::string& key : unused) ADD_FAILURE() << "Nothing asks for " << key;
}

TEST(LanguagesTest, EachLineStaysUntilItIsReadInEveryLanguage) {
    constexpr double WordsPerSecond = 4;
    std::vector<LocalizationTable> languages;
    for (const auto& file : Tables()) languages.push_back(Read(file));
    // The longest translation decides: with 6 words in English and 10 in another language, the
    // line needs 10 / 4 = 2.5 s. A table that lacks the key makes this throw.
    const auto secondsToRead = [&](const std::string& key) {
        std::ptrdiff_t words = 0;
        for (const LocalizationTable& texts : languages) {
            std::istringstream text(texts.at(key));
            words = std::max(words, std::distance(std::istream_iterator<std::string>(text), {}));
        }
        return double(words) / WordsPerSecond;
    };
    // In each form the first group holds the key and the second the seconds, which the loop relies
    // on. The last form may list several keys: Text/Owl/a,b/-10/20/3 gives a and b, with 3 s.
    const std::regex forms[] = {
        std::regex(R"re(Data"?(?::| =) "(\w+)", [".]Time"?(?::| =) ([\d.]+))re"), // in the code, too
        std::regex(R"re(Text/(\w+)/([\d.]+))re"),                                 // what she says when tapped
        std::regex(R"re(Text/[A-Z]\w+/([\w,]+)/-?[\d.]+/-?[\d.]+/([\d.]+))re")}; // at a place, maybe in pages
    int lines[std::size(forms)]{};
    for (const char* folder : {"Data/DataPacks/config", "Settings", "../town"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(Source() / folder)) {
            if (const auto kind = file.path().extension(); kind != ".json" && kind != ".cpp") continue;
            const std::string text = *Files::Read(file);
            for (size_t form = 0; form < std::size(forms); ++form)
                for (std::sregex_iterator line(text.begin(), text.end(), forms[form]), end; line != end;
                     ++line)
                    for (const std::string& key : Split(line->str(1), ',')) {
                        // Pages are counted one by one, and each is held against the full time
                        // given for the line.
                        ++lines[form];
                        EXPECT_GE(std::stod(line->str(2)), secondsToRead(key)) << file << ": " << key;
                    }
        }
    // A form that no longer fits the way lines are written would find nothing and so fail nothing;
    // more than 50 keys for each show that it still does.
    EXPECT_THAT(lines, testing::Each(testing::Gt(50)));
}

} // namespace
} // namespace Tallow
