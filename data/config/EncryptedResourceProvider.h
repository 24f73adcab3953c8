#pragma once
#include "platform/core/Json.h"

#include <filesystem>

namespace Tallow {

/// The downloaded data packs on this device: enciphered with a key made here, each file with a checksum. A
/// reader gets back exactly what was written, or nothing and uses the built-in copy. Links among the
/// versions' folders are replaced, never followed.
class EncryptedResourceProvider {
public:
    static EncryptedResourceProvider& Instance();
    /// "DATA FOLDER/Data/VERSION": what a running version reads.
    static std::filesystem::path VersionFolder();

    EncryptedResourceProvider() { Init(); }

    /// Writes one file. Call `Save` once all are written, else a restart refuses them.
    void Encrypt(std::string_view bytes, const std::filesystem::path& path);
    /// The files of a pack's folder, like "config/common" below the version folder, give way to those of an
    /// archive. The folders in it are packs of their own. Throws before anything is touched when there is no
    /// room, or for what `CheckZip` refuses.
    void EncryptZip(std::string_view archive, std::string_view packKey);
    /// Throws when the archive is damaged, or a name leads out of the pack's folder.
    static void CheckZip(std::string_view archive, std::string_view packKey);
    std::optional<std::string> Decrypt(const std::filesystem::path& path) const;
    /// Deletes a folder with all that is in it.
    void Delete(const std::filesystem::path& folder);
    /// The folders that other versions of the game have left here.
    static std::vector<std::filesystem::path> OtherVersions();

    void Save() const;
    /// Forgets all packs and makes a new key.
    void Reset();

private:
    struct ResourcesCryptoInfo {
        std::string key, iv; // Base64
        OrderedMap<std::string, std::uint32_t> crc;
        BOOST_DESCRIBE_CLASS(ResourcesCryptoInfo, (), (key, iv, crc), (), ())
    };
    void Init();
    void MakeKey();
    ResourcesCryptoInfo _info;
};

} // namespace Tallow
