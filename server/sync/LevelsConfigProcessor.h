#pragma once
#include "data/config/ServerConfigProvider.h"
#include "data/state/UserDataContainer.h"
#include "server/transport/Downloader.h"

namespace Tallow {

/// Brings newly published data packs to the device, once at the start: `Process`, then `DownloadPacks` if
/// there are any. Nothing that the network does is raised.
class LevelsConfigProcessor : public IDependent {
public:
    /// Compares the server's map of packs with the one that was applied last.
    virtual Task<> Process();
    int NewPacksCount() const { return int(_newPacks.size()); }
    /// Of the new ones, as in "2.00 Mb".
    std::string DataPacksSize() const;

    /// Tells each pack's number, from 1, before it is fetched; reloads the configuration at the end. A pack
    /// that fails stays as it was, and is new again at the next start.
    Task<> DownloadPacks(std::function<void(int)> onPack = nullptr);

private:
    /// Each pack's folder, and its path on the server with "?SIZE".
    using PackMap = OrderedMap<std::string, std::string>;

    void CheckVersion() const;
    Task<> GetLevels();
    Task<> GetMap(std::string address);
    static PackMap LoadAppliedMap();
    void CompareMaps(const PackMap& server);
    Task<bool> DownloadDataPacks(std::string key, std::string value);
    std::string AddressOf(const std::string& path) const;

    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::Downloader> Downloader{this};

    Cdn _cdn;
    PackMap _appliedMap, _newPacks;
    std::int64_t _size = 0;
};

/// For a designer who plays his working copy: there is never anything new.
class EditorLevelsConfigProcessor : public LevelsConfigProcessor {
public:
    Task<> Process() override { co_return; }
};

} // namespace Tallow
