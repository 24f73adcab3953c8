#include "data/config/LocalizationsLoader.h"

#include "data/config/DataLoader.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

std::vector<LocalizationTable> LocalizationsLoader::Load() {
    constexpr const char* Folder = "config/localizations";
    DataLoader loader;
    auto tables = loader.LoadDownloadedFolder<LocalizationTable>(Folder);
    if (tables.size() < EnumValues<LocalizationLanguage>().size() || tables.front().empty()) {
        Log().Info("Load from data packs");
        tables.clear();
        // A table that can't be read keeps its place, which is its language.
        for (auto& table : loader.LoadBuildInFolder<LocalizationTable>(Folder))
            tables.push_back(std::move(table).value_or(LocalizationTable()));
    }
    for (size_t i = 1; i < tables.size(); ++i) tables[i].insert(tables[0].begin(), tables[0].end());
    return tables;
}

} // namespace Tallow
