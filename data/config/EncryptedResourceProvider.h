#pragma once
#include "platform/core/Json.h"

#include <filesystem>

namespace Tallow {

/// The downloaded data packs on this device: enciphered with a key made here, each file with a checksum. A
/// reader gets back exactly what was written, or nothing and uses the built-in copy.
class EncryptedResourceProvider {
public:
    static EncryptedResourceProvider& Instance();
    /// "DATA FOLDER/Data/VERSION": what a running version reads.
    static std::filesystem::path VersionFolder();

    EncryptedResourceProvider() { Init(); }

    /// Writes one file. Call `Save` once all are written, else a restart refuses them.
    void Encrypt(std::string_view bytes, const std::filesystem::path& path);
    /// Unpacks an archive into the folder, a file an entry. An entry that isn't a plain file name refuses the
    /// whole archive before anything is written.
    void EncryptZip(std::string_view archive, const std::filesystem::path& folder);
    std::optional<std::string> Decrypt(const std::filesystem::path& path) const;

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

/// The folder of a downloaded pack below the version folder. Anything but a relative path of plain names is
/// an error: a pack's folder is emptied before it is written.
std::filesystem::path PackFolder(std::string_view packKey);

} // namespace Tallow
