#pragma once
#include "framework/localization/LocalizationContainer.h"

namespace Tallow {

/// The texts of the game: downloaded tables when all of them can be read, else the built-in ones. The order
/// of the files' names is that of the languages, and each begins with its place: a table that is published
/// alone replaces its own. What a language can't say yet is said in English.
class LocalizationsLoader : public ILocalizationLoader {
public:
    std::vector<LocalizationTable> Load() override;

private:
    /// The built-in tables, but for those that were downloaded.
    static std::vector<LocalizationTable> Complete(std::vector<LocalizationTable> downloaded);
};

} // namespace Tallow
