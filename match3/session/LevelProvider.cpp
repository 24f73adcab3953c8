/*
 * Reads the level tables and level files from storage. Init fills the two tables.
 * GetCurrentLevelData takes the level from AppModel, gets its folder from DaysDataContainer and
 * lets ReadLevel fetch the bytes, stepping down one level whenever none are found.
 */
#include "match3/session/LevelProvider.h"

#include "data/config/DataLoader.h"
#include "data/resources/DaysDataContainer.h"
#include "data/config/EncryptedResourceProvider.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"LevelProvider">;

void LevelProvider::Init() {
    DataLoader loader;
    GoalsData = loader.Load<decltype(GoalsData)>("levels/config/goals");
    BlockEntities = loader.Load<decltype(BlockEntities)>("levels/config/blockerEntities");
}

namespace {

std::optional<std::string> ReadLevel(const std::string& folder, int level) {
    std::string name = Format("levels/{0}/level_{1:00000}", folder, level);
    auto downloaded = EncryptedResourceProvider::VersionFolder() / (name + ".bytes");
    if (std::filesystem::exists(downloaded)) {
        Log().Info("Load level from. " + downloaded.string());
        // A download that can't be decrypted doesn't end the search: control falls through to the
        // built-in copy.
        if (auto bytes = EncryptedResourceProvider::Instance().Decrypt(downloaded)) return bytes;
    }
    Log().Info("Load default level from DataPacks. " + name);
    auto builtIn = Files::FindAsset("Data/DataPacks/" + name + ".bytes");
    return builtIn ? Files::Read(*builtIn) : std::nullopt;
}

} // namespace

std::vector<std::uint8_t> LevelProvider::GetCurrentLevelData() {
    // With level 130 and files up to 128, 130 and 129 are logged as errors and 128 is returned. A
    // level below 1 skips the loop and throws.
    for (int level = AppModel::Level; level > 0; --level) {
        if (auto bytes = ReadLevel(DaysDataContainer::Instance()->GetRange(level), level)) return {bytes->begin(), bytes->end()};
        Log().Error(Format("There is no level {0}", level));
    }
    throw NotFoundError("There are no levels");
}

} // namespace Tallow
