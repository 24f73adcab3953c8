#include "data/progress/LevelProvider.h"

#include "data/config/DataHolder.h"
#include "data/config/EncryptedResourceProvider.h"
#include "data/progress/AppModel.h"
#include "data/resources/DaysDataContainer.h"
#include "engine/level/LevelProvider.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

constexpr auto& EditorLog = QLog::LoggerOf<"EditorLevelProvider">;

// Files are named from the folder of the levels on, wherever that is.
const std::string GoalsFile = "config/goals.json", BlockersFile = "config/blockerEntities.json";

std::string FolderOf(int level) { return DaysDataContainer::Instance()->GetRange(level); }
std::string FileOf(int level) { return FolderOf(level) + "/" + ILevelProvider::KeyOf(level) + ".bytes"; }

std::optional<std::string> ReadDownloaded(const std::string& name, const std::string& logged) {
    auto file = EncryptedResourceProvider::VersionFolder() / "levels" / name;
    if (!std::filesystem::exists(file)) return {};
    Log().Info(logged + file.string());
    return EncryptedResourceProvider::Instance().Decrypt(file);
}

std::optional<std::string> ReadBuiltIn(const std::string& name) {
    auto file = Files::FindAsset("Data/DataPacks/levels/" + name);
    return file ? Files::Read(*file) : std::nullopt;
}

/// Downloaded days may part the levels otherwise than the built-in folders do.
std::optional<std::string> FindBuiltInElsewhere(int level) {
    std::error_code absent;
    for (const auto& assets : Files::AssetFolders())
        for (const auto& folder :
             std::filesystem::directory_iterator(assets / "Data/DataPacks/levels", absent))
            if (auto bytes = Files::Read(folder.path() / (ILevelProvider::KeyOf(level) + ".bytes")))
                return bytes;
    return {};
}

bool IsPlayable(const std::string& bytes) {
    return Guarded("A downloaded level", [&] {
        QuillEngine::GetLevelMetadata(std::vector<std::uint8_t>(bytes.begin(), bytes.end()),
                                      *DataHolder::Instance().TryGetData<QuillEngine::QuillSettings>());
    });
}

std::optional<std::string> ReadLevel(int level) {
    Log().Info(Format("LoadLevel folderName: {0}, prefix: {1}, level: {2}", FolderOf(level), "level", level));
    if (auto bytes = ReadDownloaded(FileOf(level), "Load level from. "); bytes && IsPlayable(*bytes))
        return bytes;
    Log().Info("Load default level from DataPacks. Data/DataPacks/levels/" + FileOf(level));
    if (auto bytes = ReadBuiltIn(FileOf(level))) return bytes;
    return FindBuiltInElsewhere(level);
}

template <class Table>
Table ReadTable(const std::string& name, const std::string& what) {
    std::optional<Table> table;
    if (auto text = ReadDownloaded(name, "Load " + what + " from persistentDataPath. "))
        Guarded("A downloaded table of the levels", [&] { table = FromJson<Table>(*text); });
    if (table) return *table;
    Log().Info("Load default " + what);
    return FromJson<Table>(ReadBuiltIn(name).value_or("{}"));
}

} // namespace

std::string ILevelProvider::KeyOf(int level) { return Format("level_{0:00000}", level); }

void LevelProvider::Init() {
    GoalsData = ReadTable<decltype(GoalsData)>(GoalsFile, "goals");
    BlockEntities = ReadTable<decltype(BlockEntities)>(BlockersFile, "blockers");
}

std::vector<std::uint8_t> LevelProvider::GetCurrentLevelData() {
    auto bytes = ReadLevel(AppModel::Level);
    if (int last = LastWrittenLevel(); !bytes && AppModel::Level > last) {
        Log().Warn(Format("There is no level {0} yet: level {1} is played", AppModel::Level, last));
        bytes = ReadLevel(last);
    }
    if (!bytes) throw NotFoundError(Format("There is no level {0}", AppModel::Level));
    return {bytes->begin(), bytes->end()};
}

int LevelProvider::LastWrittenLevel() const {
    int level = 0;
    while (GoalsData.contains(KeyOf(level + 1))) ++level;
    return level;
}

void EditorLevelProvider::Init() {
    GoalsData = FromJson<decltype(GoalsData)>(Read(GoalsFile, "Load goals from "));
    BlockEntities = FromJson<decltype(BlockEntities)>(Read(BlockersFile, "Load blockers from "));
}

std::vector<std::uint8_t> EditorLevelProvider::GetCurrentLevelData() {
    std::string bytes = Read(FileOf(AppModel::Level), "Load default level from DataPacks. ");
    return {bytes.begin(), bytes.end()};
}

std::string EditorLevelProvider::Read(const std::string& name, std::string_view logged) const {
    auto file = _folder / name;
    EditorLog().Info(std::string(logged) + file.string());
    if (auto content = Files::Read(file)) return *content;
    throw NotFoundError("Can't read " + file.string());
}

} // namespace Tallow
