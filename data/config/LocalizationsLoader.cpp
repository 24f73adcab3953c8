#include "data/config/LocalizationsLoader.h"

#include "data/config/DataLoader.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

std::vector<LocalizationTable> LocalizationsLoader::Load() {
    constexpr const char* Folder = "config/localizations";
    DataLoader loader;
    auto tables = loader.LoadDownloadedFolder<LocalizationTable>(Folder);
    if (!tables.empty() && tables.front().empty()) tables.clear();
    if (tables.size() < EnumValues<LocalizationLanguage>().size()) {
        Log().Info("Load from data packs");
        // A table that can't be read keeps its place, which is its language.
        auto builtIn = loader.LoadBuildInFolder<LocalizationTable>(Folder);
        for (size_t i = tables.size(); i < builtIn.size(); ++i)
            tables.push_back(std::move(builtIn[i]).value_or(LocalizationTable()));
    }
    for (size_t i = 1; i < tables.size(); ++i) tables[i].insert(tables[0].begin(), tables[0].end());
    return tables;
}

} // namespace Tallow
