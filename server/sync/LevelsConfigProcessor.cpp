/*
 * Works out which data packs on the server differ from those on the device, and fetches them.
 * Process takes the store's address from the server configuration, downloads the map of packs and
 * leaves the difference in _newPacks and _size, from which DownloadPacks then works. The fetching
 * runs as a task of its own that may outlast the waiting caller; the two share _isAwaited,
 * _isDownloading and _arrived.
 */
#include "server/sync/LevelsConfigProcessor.h"

#include "data/config/DataHolder.h"
#include "platform/core/QLog/LogManager.h"
#include "server/transport/DefaultServerSettings.h"

namespace Tallow {
namespace {

constexpr DownloadLimits MapLimits, PackLimits{64 << 20, 600};

void TellFailure(const std::exception& error) {
    Log().Error(Format("Error while downloading zip {0}", error.what()));
}

// The size stands after the question mark: "a.zip?2048" gives 2048, and a value without the mark
// counts as 0.
int SizeOfPack(std::string_view value) {
    size_t mark = value.find('?');
    return mark == value.npos ? 0 : ParseInt(value.substr(mark + 1));
}

} // namespace

Task<> LevelsConfigProcessor::Process() {
    // Cleared before the check below, so that nothing counts as new while an earlier download
    // still runs; that one works on its own copy of the map.
    _newPacks.clear();
    _size = 0;
    if (_isDownloading) co_return; // still, behind the player
    try {
        if (DefaultServerSettings::HasServer()) co_await GetLevels();
    } catch (...) {
        Log().Error("Error loading level config", std::current_exception());
    }
}

Task<> LevelsConfigProcessor::GetLevels() {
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
        CompareMaps(FromJson<PackStore::Map>(content));
    } catch (const std::exception& error) {
        Log().Error(Format("Error while downloading map {0}", error.what()));
    }
}

void LevelsConfigProcessor::CompareMaps(const PackStore::Map& server) {
    // Kept packs overlay the installed ones: with "v1" installed and "v2" kept under a key, a
    // server that names "v2" causes no second download.
    PackStore::Map appliedMap = PackStore::Installed(), newPacks;
    for (const auto& [key, value] : PackStore::Kept()) appliedMap[key] = value;
    std::int64_t size = 0;
    for (const auto& [key, value] : server) {
        const std::string* applied = appliedMap.TryGet(key);
        if (applied && *applied == value) continue;
        Log().Info(applied ? "Pack updated " + value + ". prev. " + *applied : "New pack " + value);
        size += SizeOfPack(value);
        newPacks[key] = value;
    }
    _newPacks = std::move(newPacks);
    _size = size;
}

// 2097152 bytes give "2.00 Mb" and 1536 give "1.50 Kb".
std::string LevelsConfigProcessor::DataPacksSize() const {
    constexpr float Kb = 1024, Mb = Kb * Kb;
    auto size = float(_size);
    return size == 0    ? "1 Mb"
           : size >= Mb ? Format("{0:0.00} Mb", size / Mb)
                        : Format("{0:0.00} Kb", size / Kb);
}

Task<> LevelsConfigProcessor::DownloadPacks(std::function<void(int)> onPack) {
    constexpr double Patience = 10; // seconds
    if (_newPacks.empty()) co_return;
    _arrived.clear();
    _isAwaited = true;
    const Subscription waiting([this] { _isAwaited = false; }); // also when the caller is gone
    _downloads.Run(Download(_newPacks, std::move(onPack)));
    // Download must have set _isDownloading by the time Run returns, or this loop would end at
    // once.
    for (const double end = Clock::RealTime() + Patience; _isDownloading && Clock::RealTime() < end;)
        co_await NextFrame();
    for (const PackStore::Pack& pack : std::exchange(_arrived, {})) Keep(pack);
    if (_isDownloading) co_return Log().Info("The packs go on arriving, and count from the next start");
    // Reached only when the download ended within the wait; the reload lets the new packs count at
    // once.
    PackStore::InstallKept();
    DataHolder::Instance().LoadConfigs();
}

void LevelsConfigProcessor::Keep(const PackStore::Pack& pack) {
    try {
        PackStore::Keep(pack);
    } catch (const std::exception& error) {
        TellFailure(error);
    }
}

// Takes the map and the callback by value, because it may outlive the call that started it and
// Process clears _newPacks.
Task<> LevelsConfigProcessor::Download(PackStore::Map packs, std::function<void(int)> onPack) {
    _isDownloading = true;
    const Subscription work([this] { _isDownloading = false; });
    int number = 0;
    for (const auto& [key, value] : packs) {
        if (_isAwaited && onPack) onPack(++number);
        try {
            PackStore::Pack pack{key, value, co_await Downloader->Get(AddressOf(value), PackLimits)};
            // The flag is read after the fetch: a pack that comes once the wait is over goes
            // straight to the store, as nobody empties _arrived any more.
            _isAwaited ? _arrived.push_back(std::move(pack)) : Keep(pack);
        } catch (const std::exception& error) {
            TellFailure(error);
        }
    }
}

std::string LevelsConfigProcessor::AddressOf(const std::string& path) const {
    return Format("{0}://{1}/{2}", _cdn.proto, _cdn.host, path);
}

} // namespace Tallow
