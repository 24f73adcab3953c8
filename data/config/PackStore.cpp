#include "data/config/PackStore.h"

#include "data/config/EncryptedResourceProvider.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::PackStore {
namespace {

namespace fs = std::filesystem;

fs::path InstalledMapFile() { return EncryptedResourceProvider::VersionFolder() / "levels/data.json"; }
fs::path KeptFolder() { return EncryptedResourceProvider::VersionFolder() / "kept"; }
fs::path KeptMapFile() { return KeptFolder() / "map.json"; }
fs::path KeptArchive(std::string_view key) { return KeptFolder() / (Replace(key, "/", ".") + ".zip"); }

EncryptedResourceProvider& Cache() { return EncryptedResourceProvider::Instance(); }

/// None when there is none, or none that can be read.
std::optional<Map> ReadMap(const fs::path& file) {
    if (std::error_code unreachable; !fs::exists(file, unreachable)) return {};
    Log().Info("Load map from persistentDataPath. " + file.string());
    try {
        return FromJson<Map>(Cache().Decrypt(file).value_or(""));
    } catch (const JsonError&) { // then all that is not built in is fetched again
        return {};
    }
}

void WriteMap(const Map& map, const fs::path& file) {
    Cache().Encrypt(ToJson(map), file);
    Cache().Save();
}

/// Whether the next start would know all files as they are now.
bool SaveNow() {
    Cache().Save();
    Preferences::SaveAtOnce();
    return !Preferences::IsSaveOwed();
}

void Install(const Pack& pack) {
    Log().Info("Save to path " + (EncryptedResourceProvider::VersionFolder() / pack.Key).string());
    Map installed = Installed(); // first: its file lies in the folder of a pack that may be called "levels"
    Cache().EncryptZip(pack.Archive, pack.Key);
    installed[pack.Key] = pack.Value;
    WriteMap(installed, InstalledMapFile());
}

/// A table has a row for each level: the built-in one, and the rows that it lacks.
std::string JoinTables(const std::string& builtIn, const std::string& downloaded) {
    OrderedMap<std::string, JsonValue> rows = FromJson<decltype(rows)>(builtIn);
    Guarded("A table of an earlier version", [&] {
        for (const auto& [level, row] : FromJson<decltype(rows)>(downloaded)) rows.TryAdd(level, row);
    });
    return ToJson(rows);
}

/// `name` is the file's below the folder of its version.
void TakeOver(const fs::path& file, const fs::path& name) {
    const fs::path own = EncryptedResourceProvider::VersionFolder() / name;
    if (fs::exists(own) && Cache().Decrypt(own)) return;
    const auto builtIn = Files::FindAsset("Data/DataPacks" / name);
    const bool isTable = name.extension() == ".json";
    if (builtIn && !isTable) return;
    const auto old = Cache().Decrypt(file);
    if (old) Cache().Encrypt(builtIn ? JoinTables(Files::Read(*builtIn).value(), *old) : *old, own);
}

} // namespace

Map Installed() {
    if (auto map = ReadMap(InstalledMapFile())) return *map;
    Log().Info("Load build-in map");
    if (!Files::FindAsset("Data/DataPacks/data")) throw NotFoundError("Builtin map is null");
    return FromJson<Map>(Files::ReadAsset("Data/DataPacks/data"));
}

Map Kept() { return ReadMap(KeptMapFile()).value_or(Map()); }

void Keep(const Pack& pack) {
    EncryptedResourceProvider::CheckZip(pack.Archive, pack.Key);
    Map kept = Kept();
    kept[pack.Key] = pack.Value;
    Cache().Encrypt(pack.Archive, KeptArchive(pack.Key));
    WriteMap(kept, KeptMapFile());
}

void InstallKept() {
    if (std::error_code unreachable; !fs::exists(KeptFolder(), unreachable)) return;
    if (!SaveNow()) return;
    for (const auto& [key, value] : Kept())
        Guarded("Installing " + key, [&] {
            if (auto archive = Cache().Decrypt(KeptArchive(key))) Install({key, value, *archive});
        });
    if (SaveNow()) Cache().Delete(KeptFolder());
}

void TakeOverLevels() {
    for (const fs::path& version : EncryptedResourceProvider::OtherVersions()) {
        std::error_code absent;
        bool isDone = true;
        for (const auto& folder : fs::directory_iterator(version / "levels", absent))
            for (const auto& file : fs::directory_iterator(folder, absent))
                isDone &= Guarded("Taking over a level",
                                  [&] { TakeOver(file, file.path().lexically_relative(version)); });
        if (isDone && SaveNow()) Cache().Delete(version);
    }
}

} // namespace Tallow::PackStore
