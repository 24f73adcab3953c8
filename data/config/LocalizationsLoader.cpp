/*
 * Lays downloaded text tables over the built-in ones, where a table's position is its language,
 * then fills the gaps of the later tables from the first.
 */
#include "data/config/LocalizationsLoader.h"

#include "data/config/DataLoader.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

namespace {

constexpr const char* Folder = "config/localizations";

/// "3-FR.json" is that of the fourth language.
std::optional<size_t> PlaceIn(const std::vector<LocalizationTable>& tables, const std::string& file) {
    // Only the first character counts; one below '0' wraps round to a huge number, which the range
    // check then rejects.
    const size_t place = size_t(file.front() - '0');
    return place < tables.size() ? std::optional(place) : std::nullopt;
}

} // namespace

std::vector<LocalizationTable> LocalizationsLoader::Load() {
    DataLoader loader;
    auto tables = loader.LoadDownloadedFolder<LocalizationTable>(Folder);
    // One missing or empty table is enough to bring in the built-in ones.
    const bool isComplete = tables.size() >= EnumValues<LocalizationLanguage>().size() &&
                            std::ranges::none_of(tables, &LocalizationTable::empty);
    if (!isComplete) tables = Complete(std::move(tables));
    // Inserting leaves the keys that exist, so only missing texts come from table 0.
    for (size_t i = 1; i < tables.size(); ++i) tables[i].insert(tables[0].begin(), tables[0].end());
    return tables;
}

std::vector<LocalizationTable> LocalizationsLoader::Complete(std::vector<LocalizationTable> downloaded) {
    Log().Info("Load from data packs");
    std::vector<LocalizationTable> tables;
    // A table that can't be read keeps its place, which is its language.
    for (auto& table : DataLoader().LoadBuildInFolder<LocalizationTable>(Folder))
        tables.push_back(std::move(table).value_or(LocalizationTable()));
    if (downloaded.empty()) return tables;
    const std::vector<std::string> files = DataLoader::NamesOfDownloaded(Folder);
    // Names and tables are paired by index; an empty download leaves the built-in table.
    for (size_t i = 0; i < downloaded.size(); ++i)
        if (const auto place = PlaceIn(tables, files[i]); place && !downloaded[i].empty())
            tables[*place] = std::move(downloaded[i]);
    return tables;
}

} // namespace Tallow
