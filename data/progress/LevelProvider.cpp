/*
 * Supplies the bytes of levels and the tables of goals and blockers. LevelProvider prefers
 * downloaded files, falls back on the built-in ones and at last replaces a town level that is
 * beyond the written ones. Init must run before the levels are asked for, because the goals table
 * also tells which town level is the last. EditorLevelProvider reads from its one folder without
 * such fallbacks and throws when a file can't be read.
 */
#include "data/progress/LevelProvider.h"

#include "data/config/DataHolder.h"
#include "data/config/EncryptedResourceProvider.h"
#include "data/resources/CookingEventLevelsContainer.h"
#include "data/resources/DaysDataContainer.h"
#include "engine/level/LevelProvider.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

constexpr auto& EditorLog = QLog::LoggerOf<"EditorLevelProvider">;

// Files are named from the folder of the levels on, wherever that is.
const std::string GoalsFile = "config/goals.json", BlockersFile = "config/blockerEntities.json";

std::string FolderOf(LevelId level) {
    return level.IsOfKitchen() ? CookingEventLevelsContainer::Instance()->GetRange(level.Number)
                               : DaysDataContainer::Instance()->GetRange(level.Number);
}
std::string FileOf(LevelId level) { return FolderOf(level) + "/" + level.Key() + ".bytes"; }

std::filesystem::path DownloadedFolder() { return EncryptedResourceProvider::VersionFolder() / "levels"; }

std::optional<std::string> ReadDownloaded(const std::string& name, const std::string& logged) {
    auto file = DownloadedFolder() / name;
    // The overload with an error code answers false for a folder that can't be reached, where the
    // other would throw.
    if (std::error_code unreachable; !std::filesystem::exists(file, unreachable)) return {};
    Log().Info(logged + file.string());
    return EncryptedResourceProvider::Instance().Decrypt(file);
}

std::optional<std::string> ReadBuiltIn(const std::string& name) {
    auto file = Files::FindAsset("Data/DataPacks/levels/" + name);
    return file ? Files::Read(*file) : std::nullopt;
}

// The metadata is parsed only as a test and then dropped. QuillSettings must already be in the
// DataHolder, as the pointer to it is dereferenced at once.
bool IsPlayable(const std::string& bytes) {
    return Guarded("A downloaded level", [&] {
        QuillEngine::GetLevelMetadata(std::vector<std::uint8_t>(bytes.begin(), bytes.end()),
                                      *DataHolder::Instance().TryGetData<QuillEngine::QuillSettings>());
    });
}

std::optional<std::string> ReadDownloadedLevel(const std::string& name) {
    auto bytes = ReadDownloaded(name, "Load level from. ");
    // A downloaded level that fails the test counts as absent, so the search goes on to the
    // built-in files.
    return bytes && IsPlayable(*bytes) ? bytes : std::nullopt;
}

/// The days may part the levels otherwise than these folders do: one of both was downloaded, or is of an
/// earlier version.
std::optional<std::string> FindElsewhere(LevelId level) {
    const std::string name = level.Key() + ".bytes";
    std::error_code absent;
    // With the error code, a missing folder gives an empty loop instead of an exception. Only the
    // folder's own name is passed on, because ReadDownloaded puts the path of the downloads before
    // it.
    for (const auto& folder : std::filesystem::directory_iterator(DownloadedFolder(), absent))
        if (auto bytes = ReadDownloadedLevel(folder.path().filename() / name)) return bytes;
    for (const auto& assets : Files::AssetFolders())
        for (const auto& folder :
             std::filesystem::directory_iterator(assets / "Data/DataPacks/levels", absent))
            if (auto bytes = Files::Read(folder.path() / name)) return bytes;
    return {};
}

std::optional<std::string> ReadLevel(LevelId level) {
    Log().Info(Format("LoadLevel folderName: {0}, prefix: {1}, level: {2}", FolderOf(level), level.Prefix(),
                      level.Number));
    if (auto bytes = ReadDownloadedLevel(FileOf(level))) return bytes;
    Log().Info("Load default level from DataPacks. Data/DataPacks/levels/" + FileOf(level));
    if (auto bytes = ReadBuiltIn(FileOf(level))) return bytes;
    // This comes last because it tries folder after folder; the lookups above open just the one
    // that the level's range names.
    return FindElsewhere(level);
}

template <class Table>
Table ReadTable(const std::string& name, const std::string& what) {
    // The table stays empty when nothing was downloaded or its parsing fails, and then the
    // built-in one is taken. If that is missing too, "{}" makes an empty table.
    std::optional<Table> table;
    if (auto text = ReadDownloaded(name, "Load " + what + " from persistentDataPath. "))
        Guarded("A downloaded table of the levels", [&] { table = FromJson<Table>(*text); });
    if (table) return *table;
    Log().Info("Load default " + what);
    return FromJson<Table>(ReadBuiltIn(name).value_or("{}"));
}

} // namespace

// The number is padded to five digits, so 42 ends the key as 00042. The same key names the level's
// file and its entry in the goals.
std::string LevelId::Key() const { return Format("{0}_{1:00000}", Prefix(), Number); }

// Counts up from 1 to the first gap: with goals for 1, 2, 3 and 5 the answer is 3. The entry of
// level 0 isn't counted, as GoalsOf uses it as the default.
int ILevelProvider::LastWrittenLevel() const {
    int level = 0;
    while (GoalsData.contains(KeyOf(level + 1))) ++level;
    return level;
}

std::vector<QuillEngine::GoalData> ILevelProvider::GoalsOf(LevelId level) const {
    const auto* goals = GoalsData.TryGet(level.Key());
    // If 300 is the last written level, town level 305 gets the goals of 300, the level that
    // GetLevelData also plays when 305 has no file. A kitchen level skips this step and goes on to
    // the default of level 0.
    if (int last = LastWrittenLevel(); !goals && !level.IsOfKitchen() && level.Number > last)
        goals = GoalsData.TryGet(KeyOf(last));
    if (!goals) goals = GoalsData.TryGet(KeyOf(0));
    return goals ? *goals : std::vector<QuillEngine::GoalData>();
}

void LevelProvider::Init() {
    GoalsData = ReadTable<decltype(GoalsData)>(GoalsFile, "goals");
    BlockEntities = ReadTable<decltype(BlockEntities)>(BlockersFile, "blockers");
}

std::vector<std::uint8_t> LevelProvider::GetLevelData(LevelId level) {
    auto bytes = ReadLevel(level);
    // Only a town level beyond the last written one is replaced. A missing kitchen level, or a gap
    // among the written town levels, ends in the exception below.
    if (int last = LastWrittenLevel(); !bytes && !level.IsOfKitchen() && level.Number > last) {
        Log().Warn(Format("There is no level {0} yet: level {1} is played", level.Number, last));
        bytes = ReadLevel({last});
    }
    if (!bytes) throw NotFoundError(Format("There is no level {0}", level.Number));
    return {bytes->begin(), bytes->end()};
}

void EditorLevelProvider::Init() {
    // Neither the reading nor the parsing is guarded here, so a missing table stops Init with an
    // exception instead of leaving an empty table.
    GoalsData = FromJson<decltype(GoalsData)>(Read(GoalsFile, "Load goals from "));
    BlockEntities = FromJson<decltype(BlockEntities)>(Read(BlockersFile, "Load blockers from "));
}

std::vector<std::uint8_t> EditorLevelProvider::GetLevelData(LevelId level) {
    // The bytes are taken as they are in the file, with neither the decryption nor the test that
    // downloaded levels go through.
    std::string bytes = Read(FileOf(level), "Load default level from DataPacks. ");
    return {bytes.begin(), bytes.end()};
}

std::string EditorLevelProvider::Read(const std::string& name, std::string_view logged) const {
    auto file = _folder / name;
    EditorLog().Info(std::string(logged) + file.string());
    if (auto content = Files::Read(file)) return *content;
    throw NotFoundError("Can't read " + file.string());
}

} // namespace Tallow
