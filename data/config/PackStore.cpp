#include "data/config/PackStore.h"

#include "data/config/EncryptedResourceProvider.h"
#include "platform/core/Files.h"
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

} // namespace

Map Installed() {
    if (auto map = ReadMap(InstalledMapFile())) return *map;
    Log().Info("Load build-in map");
    if (!Files::FindAsset("Data/DataPacks/data")) throw NotFoundError("Builtin map is null");
    return FromJson<Map>(Files::ReadAsset("Data/DataPacks/data"));
}

Map Kept() { return ReadMap(KeptMapFile()).value_or(Map()); }

void Install(const Pack& pack) {
    Log().Info("Save to path " + (EncryptedResourceProvider::VersionFolder() / pack.Key).string());
    Cache().EncryptZip(pack.Archive, pack.Key);
    Map installed = Installed();
    installed[pack.Key] = pack.Value;
    WriteMap(installed, InstalledMapFile());
}

void Keep(const Pack& pack) {
    Map kept = Kept();
    kept[pack.Key] = pack.Value;
    Cache().Encrypt(pack.Archive, KeptArchive(pack.Key));
    WriteMap(kept, KeptMapFile());
}

void InstallKept() {
    if (std::error_code unreachable; !fs::exists(KeptFolder(), unreachable)) return;
    for (const auto& [key, value] : Kept())
        Guarded("Installing " + key, [&] {
            if (auto archive = Cache().Decrypt(KeptArchive(key))) Install({key, value, *archive});
        });
    fs::remove_all(KeptFolder());
}

} // namespace Tallow::PackStore
