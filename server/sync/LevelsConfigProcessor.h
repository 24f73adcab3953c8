#pragma once
#include "data/config/PackStore.h"
#include "data/config/ServerConfigProvider.h"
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
    /// that fails stays as it was, and is new again at the next start. Packs that take longer than a player
    /// should wait go on arriving behind him, and all of them count from the next start.
    Task<> DownloadPacks(std::function<void(int)> onPack = nullptr);

private:
    Task<> GetLevels();
    Task<> GetMap(std::string address);
    void CompareMaps(const PackStore::Map& server);
    Task<> Download(PackStore::Map packs, std::function<void(int)> onPack);
    static void Keep(const PackStore::Pack& pack);
    std::string AddressOf(const std::string& path) const;

    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    Dependency<Tallow::Downloader> Downloader{this};

    Cdn _cdn;
    PackStore::Map _newPacks;
    std::int64_t _size = 0;
    std::vector<PackStore::Pack> _arrived; // while the player waits for the others
    bool _isAwaited = false, _isDownloading = false;
    TaskScope _downloads;
};

/// For a designer who plays his working copy: there is never anything new.
class EditorLevelsConfigProcessor : public LevelsConfigProcessor {
public:
    Task<> Process() override { co_return; }
};

} // namespace Tallow
