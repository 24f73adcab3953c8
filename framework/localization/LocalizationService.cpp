/*
 * Keeps three places in step: the language stored on the device, the one in the player's state,
 * and the loaded texts. At first the device decides, since the player's state may not be there
 * yet; once it is, its language wins. Every later change stores the language first and then loads
 * the texts and publishes the event, so listeners find the new texts in place.
 */
#include "framework/localization/LocalizationService.h"
#include "framework/events/EventsBus.h"
#include "framework/helpers/DeviceInfo.h"
#include "platform/core/Json.h"
#include "platform/core/Preferences.h"

namespace Tallow {
namespace {

using enum SystemLanguage;
using enum LocalizationLanguage;

/// In the order in which the player sees them.
const OrderedMap<SystemLanguage, LocalizationLanguage> _map{{English, EN}, {Russian, RU}, {German, DE},
                                                            {French, FR},  {Italian, IT}, {Spanish, ES}};

// Stored is the device language's name, such as "German", and not the short "DE".
void Store(SystemLanguage language) {
    Preferences::SetString(LocalizationService::CurrentLocalizationKey, EnumName(language));
}

std::optional<SystemLanguage> Stored() {
    return EnumFrom<SystemLanguage>(Preferences::GetString(LocalizationService::CurrentLocalizationKey));
}

} // namespace

void LocalizationService::Initialize() {
    std::string stored = Preferences::GetString(CurrentLocalizationKey);
    SystemLanguage language = stored.empty() ? DeviceInfo::Current().Language : Stored().value_or(Unknown);
    // A device set to Polish, or a stored name that can't be read, ends up here as English.
    if (!_map.contains(language)) language = English;
    Store(language);
    // Loads the texts without publishing the event that later changes send.
    LocalizationContainer::Init(*Loader, _map.at(language));
}

void LocalizationService::SetupAfterInitAppData() {
    auto stored = Stored();
    if (!stored) return;
    SystemLanguage players = Player->CurrentLanguage();
    // The player's state has no language that the game speaks, so it takes the one in use; the
    // texts are already right.
    if (!_map.contains(players)) return Player->SetCurrentLanguage(*stored);
    // Spares loading the same tables again.
    if (players == *stored) return;
    Store(players);
    Show(_map.at(players));
}

void LocalizationService::ReadTexts() { Show(LocalizationContainer::CurrentLanguage()); }

void LocalizationService::Show(LocalizationLanguage language) {
    LocalizationContainer::Init(*Loader, language);
    EventsBus::Publish<ChangeCurrentLanguageEvent>();
}

LocalizationLanguage LocalizationService::CurrentLanguage() const {
    // The player's language is used only if the game speaks it. Until then the answer is the
    // language of the loaded texts.
    const auto* chosen = _map.TryGet(Player->CurrentLanguage());
    return chosen ? *chosen : LocalizationContainer::CurrentLanguage();
}

bool LocalizationService::ContainsLanguage(LocalizationLanguage language) const {
    return std::any_of(_map.begin(), _map.end(), [&](const auto& entry) { return entry.second == language; });
}

std::vector<LocalizationLanguage> LocalizationService::AppLanguages() const {
    std::vector<LocalizationLanguage> languages;
    // The order is that of the map and not of the enum: German comes third here, but DE is last
    // there.
    for (const auto& [device, language] : _map) languages.push_back(language);
    return languages;
}

void LocalizationService::UpdateLanguage(LocalizationLanguage language) {
    // The map leads from device languages to text languages, so the way back needs a search.
    auto known =
        std::find_if(_map.begin(), _map.end(), [&](const auto& entry) { return entry.second == language; });
    SystemLanguage chosen = known == _map.end() ? English : known->first;
    Store(chosen);
    Player->SetCurrentLanguage(chosen);
    // Comes last, because listeners to the event may ask for the current language, which is read
    // from the player's state.
    Show(language);
}

// Only the stored preference changes; the player's state and the loaded texts stay as they are.
void LocalizationService::ClearSavedLanguage() {
    Preferences::SetString(CurrentLocalizationKey, "");
    Preferences::Save();
}

} // namespace Tallow
