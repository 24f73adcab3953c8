#include "data/config/LocalizationsLoader.h"

#include "data/config/DataLoader.h"

namespace Tallow {

std::vector<LocalizationTable> LocalizationsLoader::Load() {
    std::vector<LocalizationTable> tables;
    DataLoader().LoadFolder(
        "config/localizations",
        [&](std::string_view text) { tables.push_back(FromJson<LocalizationTable>(text)); },
        [&] { tables.clear(); });
    for (LocalizationTable& table : tables) table.insert(tables.front().begin(), tables.front().end());
    return tables;
}

} // namespace Tallow
