#include "server/sync/LevelsConfigProcessor.h"

#include "data/config/DataHolder.h"
#include "data/config/EncryptedResourceProvider.h"
#include "framework/helpers/Version.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {
namespace {

constexpr DownloadLimits MapLimits, PackLimits{64 << 20, 600};

std::filesystem::path AppliedMapFile() {
    return EncryptedResourceProvider::VersionFolder() / "levels/data.json";
}

int SizeOfPack(std::string_view value) {
    size_t mark = value.find('?');
    return mark == value.npos ? 0 : ParseInt(value.substr(mark + 1));
}

} // namespace

Task<> LevelsConfigProcessor::Process() {
    _newPacks.clear();
    _size = 0;
    try {
        if (DefaultServerSettings::HasServer()) co_await GetLevels();
    } catch (...) {
        Log().Error("Error loading level config", std::current_exception());
        Guarded("Dropping the packs", [] { EncryptedResourceProvider::Instance().Reset(); });
    }
}

void LevelsConfigProcessor::CheckVersion() const {
    const std::string& current = DefaultServerSettings::ClientVersion();
    std::string previous = UserDataContainer->generalData.PreviousAndroidClientVersion();
    if (previous.empty()) previous = current;
    Log().Info("clientVersion: " + current + ", prevVersion: " + previous);
    if (ParseVersion(current) != ParseVersion(previous)) EncryptedResourceProvider::Instance().Reset();
}

Task<> LevelsConfigProcessor::GetLevels() {
    CheckVersion();
    const auto& config = ServerConfigProvider->ServerConfig().data;
    if (!config) co_return Log().Error("Server config is empty!");
    if (!config->cdn) throw NotFoundError("The server's configuration names no store of packs");
    _cdn = *config->cdn;
    std::string address =
        Replace(AddressOf(_cdn.map), "%app_version%", DefaultServerSettings::ClientVersion());
    Log().Trace("Process uri: " + address);
    co_await GetMap(address);
}

Task<> LevelsConfigProcessor::GetMap(std::string address) {
    try {
        Log().Info("SendWebRequest");
        std::string content = co_await Downloader->Get(address, MapLimits);
        Log().Info("SendWebRequest done");
        Log().Trace("Server map content. " + content);
        _appliedMap = LoadAppliedMap();
        CompareMaps(FromJson<PackMap>(content));
    } catch (const std::exception& error) {
        Log().Error(Format("Error while downloading map {0}", error.what()));
    }
}

auto LevelsConfigProcessor::LoadAppliedMap() -> PackMap {
    std::filesystem::path file = AppliedMapFile();
    if (std::filesystem::exists(file)) {
        Log().Info("Load map from persistentDataPath. " + file.string());
        try {
            return FromJson<PackMap>(EncryptedResourceProvider::Instance().Decrypt(file).value_or(""));
        } catch (const JsonError&) { // then all that is not built in is fetched again
        }
    }
    Log().Info("Load build-in map. " + file.string());
    if (!Files::FindAsset("Data/DataPacks/data")) throw NotFoundError("Builtin map is null");
    return FromJson<PackMap>(Files::ReadAsset("Data/DataPacks/data"));
}

void LevelsConfigProcessor::CompareMaps(const PackMap& server) {
    PackMap newPacks;
    std::int64_t size = 0;
    for (const auto& [key, value] : server) {
        const std::string* applied = _appliedMap.TryGet(key);
        if (applied && *applied == value) continue;
        Log().Info(applied ? "Pack updated " + value + ". prev. " + *applied : "New pack " + value);
        size += SizeOfPack(value);
        newPacks[key] = value;
    }
    _newPacks = std::move(newPacks);
    _size = size;
}

std::string LevelsConfigProcessor::DataPacksSize() const {
    constexpr float Kb = 1024, Mb = Kb * Kb;
    auto size = float(_size);
    return size == 0    ? "1 Mb"
           : size >= Mb ? Format("{0:0.00} Mb", size / Mb)
                        : Format("{0:0.00} Kb", size / Kb);
}

Task<> LevelsConfigProcessor::DownloadPacks(std::function<void(int)> onPack) {
    if (_newPacks.empty()) co_return;
    int number = 0;
    for (const auto& [key, value] : _newPacks) {
        if (onPack) onPack(++number);
        bool isThere = co_await DownloadDataPacks(key, value);
        if (isThere) _appliedMap[key] = value;
    }
    Guarded("Saving the map of packs", [&] {
        EncryptedResourceProvider::Instance().Encrypt(ToJson(_appliedMap), AppliedMapFile());
        EncryptedResourceProvider::Instance().Save();
    });
    DataHolder::Instance().LoadConfigs();
}

Task<bool> LevelsConfigProcessor::DownloadDataPacks(std::string key, std::string value) {
    try {
        std::string archive = co_await Downloader->Get(AddressOf(value), PackLimits);
        Log().Info("Save to path " + (EncryptedResourceProvider::VersionFolder() / key).string());
        EncryptedResourceProvider::Instance().EncryptZip(archive, key);
        co_return true;
    } catch (const std::exception& error) {
        Log().Error(Format("Error while downloading zip {0}", error.what()));
        co_return false;
    }
}

std::string LevelsConfigProcessor::AddressOf(const std::string& path) const {
    return Format("{0}://{1}/{2}", _cdn.proto, _cdn.host, path);
}

} // namespace Tallow
