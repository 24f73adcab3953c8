/*
 * Keeps downloaded packs enciphered below a folder for each game version, together with one stored
 * record of key, vector and a checksum for each file. The constructor takes that record from the
 * preferences or, if it is missing or damaged, deletes the packs and makes a new key. `Encrypt`,
 * `EncryptZip` and `Delete` change files and the checksums in memory together, and `Save` makes
 * the checksums last. `Decrypt` gives out only content whose checksum is recorded and matches.
 * Paths are cleared of links before they are written or deleted.
 */
#include "data/config/EncryptedResourceProvider.h"

#include "data/config/Cipher.h"
#include "data/config/Zip.h"
#include "platform/core/AppVersion.h"
#include "platform/core/Files.h"
#include "platform/core/GameRun.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"

#include <boost/crc.hpp>
#include <openssl/rand.h>

namespace Tallow {

namespace fs = std::filesystem;

namespace {

constexpr const char* CryptoInfoKey = "ResourcesInfo";
constexpr int KeySize = 32, VectorSize = Aes::BlockSize;

/// A part of the stored record.
std::string SecretOf(std::string_view text, int size) {
    std::string bytes = Base64::Decode(text);
    // In `Init` this error leads to a new key; later it stops an encryption before a file is
    // written.
    if (int(bytes.size()) != size) throw FormatError("The key of the data packs is damaged");
    return bytes;
}

// CRC-32 of the content before enciphering, so `Decrypt` can compare it only after deciphering.
std::uint32_t Checksum(std::string_view bytes) {
    boost::crc_32_type crc;
    crc.process_bytes(bytes.data(), bytes.size());
    return crc.checksum();
}

bool IsPlainName(std::string_view name) {
    constexpr size_t Longest = 200; // bytes; file systems end at 255, and a draft's name is longer
    // Both slashes and the colon are refused on every platform, since each can separate parts of a
    // path or name a drive on some of them. A zero byte would end the name early for the system.
    return !name.empty() && name.size() <= Longest && name != "." && name != ".." &&
           name.find_first_of("/\\:") == std::string_view::npos && name.find('\0') == std::string_view::npos;
}

/// A relative path of plain names below the version folder; anything else is an error.
fs::path PackFolder(std::string_view packKey) {
    // "config/common" gives that folder below the version folder, while "config/../.." throws at
    // its second part. Nothing is created here.
    fs::path folder = EncryptedResourceProvider::VersionFolder();
    for (const std::string& part : Split(packKey, '/')) {
        if (!IsPlainName(part)) throw FormatError("A data pack's key is no folder: " + std::string(packKey));
        folder /= part;
    }
    return folder;
}

/// Marks the folder of a version as the game's own: the data folder may hold other people's files.
constexpr const char* OwnMark = ".tallowmere";

fs::path AllVersions() { return Files::DataFolder() / "Data"; }

// Folders without the mark are left out, and with them they escape `DeletePacks` and
// `OtherVersions`. If there is no data folder, the list is empty.
std::vector<fs::path> OwnVersions() {
    std::error_code absent;
    std::vector<fs::path> own;
    for (const auto& version : fs::directory_iterator(AllVersions(), absent))
        if (fs::exists(version.path() / OwnMark, absent)) own.push_back(version);
    return own;
}

void DeletePacks() {
    const std::vector<fs::path> own = OwnVersions();
    if (own.empty()) return;
    Log().Info("Delete resource dir");
    for (const fs::path& version : own) fs::remove_all(version);
    std::error_code others;
    // Removes the folder only if it is empty; with other files left in it the call fails, and the
    // error code keeps it from throwing.
    fs::remove(AllVersions(), others); // if that was all
}

/// A link on the way would lead writing and deleting to somebody else's files: it goes, and its target stays.
void RemoveLinks(const fs::path& path) {
    // Grows by one name at a time, as in VERSION, VERSION/config, VERSION/config/common, and each
    // step is tested. Once a link is removed, the deeper parts no longer exist and count as no
    // links. The path must lie below `AllVersions`.
    fs::path part = AllVersions();
    for (const fs::path& name : path.lexically_relative(AllVersions()))
        if (fs::is_symlink(part /= name)) fs::remove(part);
}

// Since a slash is refused, a pack is one flat folder of files. A single bad name refuses the
// whole archive, before the callers write anything.
std::vector<ZipEntry> ReadPack(std::string_view archive) {
    std::vector<ZipEntry> entries = ReadZip(archive);
    for (const ZipEntry& entry : entries)
        if (!IsPlainName(entry.Name))
            throw FormatError("A data pack names a file outside its folder: " + entry.Name);
    return entries;
}

} // namespace

EncryptedResourceProvider& EncryptedResourceProvider::Instance() {
    static PerRun<EncryptedResourceProvider> provider;
    return *provider.Get([] { return new EncryptedResourceProvider; });
}

fs::path EncryptedResourceProvider::VersionFolder() { return AllVersions() / AppVersion(); }

std::vector<fs::path> EncryptedResourceProvider::OtherVersions() {
    std::vector<fs::path> others = OwnVersions();
    // Leaves the folders that the running version does not read.
    std::erase(others, VersionFolder());
    return others;
}

void EncryptedResourceProvider::Init() {
    Log().Info("Init");
    std::string record = Preferences::GetString(CryptoInfoKey);
    // On a first start there is no record. Otherwise both parts are decoded here merely to test
    // their length, so that damage is found now and not at the first pack.
    if (record.empty() || !Guarded("The key of the data packs", [&] {
            _info = FromJson<ResourcesCryptoInfo>(record);
            SecretOf(_info.key, KeySize);
            SecretOf(_info.iv, VectorSize);
        }))
        MakeKey();
}

void EncryptedResourceProvider::MakeKey() {
    // Files under the old key could not be read with a new one, so they go first.
    DeletePacks();
    std::string bytes(KeySize + VectorSize, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(bytes.size())) != 1)
        throw Exception("There are no random numbers for a key");
    // The first 32 bytes are the key, the rest the vector. The empty last part drops all old
    // checksums along with the deleted files.
    _info = {Base64::Encode(bytes.substr(0, KeySize)), Base64::Encode(bytes.substr(KeySize)), {}};
    Save();
}

void EncryptedResourceProvider::Save() const {
    Log().Info("Save");
    Preferences::SetString(CryptoInfoKey, ToJson(_info));
    Preferences::Save();
}

void EncryptedResourceProvider::Reset() {
    Log().Info("Reset");
    // Must come before `Init`, which makes a new key and deletes the packs only if it finds no
    // usable record.
    Preferences::DeleteKey(CryptoInfoKey);
    Preferences::Save();
    Init();
}

void EncryptedResourceProvider::Encrypt(std::string_view bytes, const fs::path& path) {
    Log().Info("fullPath: " + path.string());
    // Done before the disk is touched, so a damaged key throws while the old file is still whole.
    const std::string enciphered =
        Aes::Encipher(bytes, SecretOf(_info.key, KeySize), SecretOf(_info.iv, VectorSize));
    RemoveLinks(path);
    // The mark precedes the first pack file; otherwise an interrupted write could leave a folder
    // that `DeletePacks` does not recognize.
    if (!fs::exists(VersionFolder() / OwnMark)) Files::Write(VersionFolder() / OwnMark, "");
    Files::Write(path, enciphered);
    // Set only after the write has succeeded. The path's text is the key, so `Decrypt` must be
    // given the same spelling.
    _info.crc[path.string()] = Checksum(bytes);
}

// Both results are dropped; what counts is whether one of the calls throws.
void EncryptedResourceProvider::CheckZip(std::string_view archive, std::string_view packKey) {
    PackFolder(packKey);
    ReadPack(archive);
}

// Works in three stages: all new files are written as drafts, the old files of the folder are
// removed, and the drafts are moved in. What takes space or can be refused comes first, while the
// old pack is still complete.
void EncryptedResourceProvider::EncryptZip(std::string_view archive, std::string_view packKey) {
    const fs::path folder = PackFolder(packKey), drafts = VersionFolder() / "drafts";
    const std::vector<ZipEntry> entries = ReadPack(archive);
    // Goes through `Delete` because `Encrypt` has recorded checksums under the drafts' paths, and
    // these must go too.
    const Subscription end([&] { Delete(drafts); });
    for (const ZipEntry& entry : entries) Encrypt(entry.Bytes, drafts / entry.Name);
    RemoveLinks(folder);
    fs::create_directories(folder);

    // Collected first, since it is unspecified whether a running directory iterator notices files
    // that are removed meanwhile. Subfolders stay: replacing "config" must not take
    // "config/common" with it.
    std::vector<fs::path> old;
    for (const auto& file : fs::directory_iterator(folder))
        if (!file.is_directory()) old.push_back(file);
    for (const fs::path& file : old) {
        fs::remove(file);
        _info.crc.erase(file.string());
    }
    for (const ZipEntry& entry : entries) {
        // Drafts and target share the version folder, so a move needs no second copy of the
        // content.
        fs::rename(drafts / entry.Name, folder / entry.Name);
        // `Encrypt` recorded the sum for the draft's path only; without this line `Decrypt` would
        // find none for the final path and refuse the file.
        _info.crc[(folder / entry.Name).string()] = Checksum(entry.Bytes);
    }
}

void EncryptedResourceProvider::Delete(const fs::path& folder) {
    try {
        RemoveLinks(folder);
        fs::remove_all(folder);
    } catch (const fs::filesystem_error&) { // what remains has no checksum any more
    }
    // Runs even if deleting failed halfway, so that `Decrypt` refuses whatever is left. The added
    // slash keeps neighbours apart: deleting "config/common" drops "config/common/a.json" but not
    // "config/common2/a.json".
    decltype(_info.crc) others;
    for (const auto& [file, sum] : _info.crc)
        if (!file.starts_with(folder.string() + "/")) others[file] = sum;
    _info.crc = std::move(others);
}

// Returns nothing for a missing file, for one without a recorded checksum and for one that fails
// to decipher or to match. Only the first is not logged.
std::optional<std::string> EncryptedResourceProvider::Decrypt(const fs::path& path) const {
    auto file = Files::Read(path);
    if (!file) return {};
    const std::uint32_t* expected = _info.crc.TryGet(path.string());
    if (!expected) {
        Log().Error("CRC not found! " + path.string());
        return {};
    }
    auto bytes = Aes::Decipher(*file, SecretOf(_info.key, KeySize), SecretOf(_info.iv, VectorSize));
    // Taken over the deciphered bytes, as in `Encrypt`, so a wrong key shows up just as a changed
    // file does.
    std::uint32_t found = Checksum(bytes ? *bytes : "");
    if (bytes && found == *expected) return bytes;
    Log().Error(Format("CRC not match! hash: {0}, {1}", found, path.string()));
    return {};
}

} // namespace Tallow
