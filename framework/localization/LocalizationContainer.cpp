/*
 * Holds the tables of all languages and a pointer to the one in use, shared by the whole process.
 * Loading replaces the tables, moves the pointer and then tells the listeners; lookups go through
 * the pointer and fail before the first load. Keys are stored in lower case, so the helpers lower
 * a key before they look it up.
 */
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/GameRun.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"
#include "platform/interface/Text.h"

namespace Tallow {
namespace {

std::vector<LocalizationTable> _localizations;
const LocalizationTable* _currentLocalization = nullptr;
LocalizationLanguage _currentLanguage{};
std::set<std::string, std::less<>> _missedKeys;

void ForgetTexts() {
    _currentLocalization = nullptr;
    _currentLanguage = {};
    _missedKeys.clear();
}

} // namespace

void LocalizationContainer::Init(ILocalizationLoader& loader, LocalizationLanguage language) {
    auto tables = loader.Load();
    // Loading and this check come before any change, so a failure leaves the earlier texts in use.
    if (size_t(language) >= tables.size()) throw NotFoundError("There are no texts for the language");
    // The pointer is null only before the first load of a run, so the cleanup is registered once,
    // however often the language changes.
    if (!_currentLocalization) GameRun::AtEnd(ForgetTexts);
    _localizations = std::move(tables);
    // The old pointer led into the tables just replaced, so it must be set anew even for the same
    // language.
    _currentLocalization = &_localizations[size_t(language)];
    _currentLanguage = language;
    ChangeLanguage().Raise(language);
}

LocalizationLanguage LocalizationContainer::CurrentLanguage() { return _currentLanguage; }

Event<LocalizationLanguage>& LocalizationContainer::ChangeLanguage() {
    static Event<LocalizationLanguage> event;
    return event;
}

std::string LocalizationContainer::GetValue(std::string_view key) {
    if (!_currentLocalization) throw InvalidOperationError("Localizations not inited!");
    auto text = _currentLocalization->find(key);
    if (text != _currentLocalization->end()) return text->second;
    // The insertion succeeds only for a new key, which limits the warning to one for each key.
    if (_missedKeys.emplace(key).second) Log().Warn(Format("Missed key: {0}", key));
    return std::string(key) + ": Is not translated";
}

bool LocalizationContainer::Lacks(std::string_view key) {
    // Before the tables are loaded this is false, so a check made then finds no mistakes.
    return _currentLocalization && !_currentLocalization->contains(ToLower(key));
}

const std::set<std::string, std::less<>>& LocalizationContainer::MissedKeys() { return _missedKeys; }

std::string LocalizationExtensions::Localize(std::string_view key) {
    return LocalizationContainer::GetValue(ToLower(key));
}

// The text's content serves as the key and is then overwritten. A second call would take the
// translation for a key.
void LocalizationExtensions::Localize(Text& text) { text.SetValue(Localize(text.Value())); }

} // namespace Tallow
