#pragma once
#include "framework/container/Dependency.h"
#include "framework/localization/LocalizationContainer.h"
#include "framework/localization/SystemLanguage.h"

namespace Tallow {

/// The player's language has changed: texts on the screen are to be shown anew.
struct ChangeCurrentLanguageEvent {};

/// The language in the player's state, which follows them to other devices. `Unknown` until it was chosen.
class IPlayerLanguage {
public:
    virtual ~IPlayerLanguage() = default;
    virtual SystemLanguage CurrentLanguage() const = 0;
    virtual void SetCurrentLanguage(SystemLanguage language) = 0;
};

class ILocalizationService {
public:
    virtual ~ILocalizationService() = default;

    /// Chooses the language that was used last on this device, at first the device's own, else English.
    virtual void Initialize() = 0;
    /// Once the player's state was loaded or replaced: its language wins; a state without one takes the
    /// current one.
    virtual void SetupAfterInitAppData() = 0;
    /// Other texts have been downloaded.
    virtual void ReadTexts() = 0;
    virtual LocalizationLanguage CurrentLanguage() const = 0;
    virtual bool ContainsLanguage(LocalizationLanguage language) const = 0;
    virtual std::vector<LocalizationLanguage> AppLanguages() const = 0;
    /// The player's choice.
    virtual void UpdateLanguage(LocalizationLanguage language) = 0;
    virtual void ClearSavedLanguage() = 0;
};

class LocalizationService : public ILocalizationService, public IDependent {
public:
    static constexpr const char* CurrentLocalizationKey = "current_app_localization_key";

    void Initialize() override;
    void SetupAfterInitAppData() override;
    void ReadTexts() override;
    LocalizationLanguage CurrentLanguage() const override;
    bool ContainsLanguage(LocalizationLanguage language) const override;
    std::vector<LocalizationLanguage> AppLanguages() const override;
    void UpdateLanguage(LocalizationLanguage language) override;
    void ClearSavedLanguage() override;

private:
    void Show(LocalizationLanguage language);

    Dependency<ILocalizationLoader> Loader{this};
    Dependency<IPlayerLanguage> Player{this};
};

} // namespace Tallow
