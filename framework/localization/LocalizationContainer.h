#pragma once
#include "platform/core/Delegate.h"
#include <boost/describe.hpp>
#include <map>
#include <set>
#include <string>

namespace Tallow {

class Text;

/// The languages the game speaks, in the order of their tables.
enum class LocalizationLanguage { EN, RU, ES, FR, IT, DE };
BOOST_DESCRIBE_ENUM(LocalizationLanguage, EN, RU, ES, FR, IT, DE)

/// All texts of one language by their lower-case keys.
using LocalizationTable = std::map<std::string, std::string, std::less<>>;

/// Reads the tables of all languages.
class ILocalizationLoader {
public:
    virtual ~ILocalizationLoader() = default;
    virtual std::vector<LocalizationTable> Load() = 0;
};

/// The texts of the current language.
class LocalizationContainer {
public:
    /// Loads all tables anew and chooses one.
    static void Init(ILocalizationLoader& loader, LocalizationLanguage language);
    static LocalizationLanguage CurrentLanguage();
    static Event<LocalizationLanguage>& ChangeLanguage();

    /// The text of a key; one without text comes back marked as not translated. Before `Init` that is an
    /// error.
    static std::string GetValue(std::string_view key);
    /// Whether the tables are loaded and the key, in any letter case, has no text.
    static bool Lacks(std::string_view key);
    /// The keys that were asked for in vain since the start, for whoever completes the tables. The log
    /// tells of each once.
    static const std::set<std::string, std::less<>>& MissedKeys();
};

namespace LocalizationExtensions {

/// The text that the player reads for a key, in any letter case.
std::string Localize(std::string_view key);
/// Replaces the key that a text shows by what the player reads for it.
void Localize(Text& text);

} // namespace LocalizationExtensions
} // namespace Tallow
