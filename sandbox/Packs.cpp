/*
 * Offers folders of files as zip archives that are named by a digest of their content. Map and
 * FindArchive both read the folders afresh and share DigestOfPack, so an address from Map leads
 * FindArchive to the same pack until a file in it changes.
 */
#include "sandbox/Packs.h"

#include <zip.h>

namespace Sandbox::Packs {
namespace {

using Pack = std::map<std::string, std::string>; // its files by name

std::map<std::string, Pack> ReadPacks(const fs::path& root) {
    std::map<std::string, Pack> packs;
    std::error_code noFolder;
    // If the root can't be opened, the iterator starts at its end, and there are no packs.
    for (const fs::path& file : fs::recursive_directory_iterator(root, noFolder))
        if (auto bytes = ReadFile(file); bytes && file.parent_path() != root)
            packs[file.parent_path().lexically_relative(root)][file.filename()] = *bytes;
    return packs;
}

std::string DigestOfPack(const Pack& pack) {
    std::string digests;
    // The map is sorted by name, so the digest doesn't depend on the order in which the files were
    // found.
    for (const auto& [name, bytes] : pack) digests += name + Md5(bytes);
    return Md5(digests);
}

std::string Zip(const Pack& pack) {
    std::unique_ptr<zip_source_t, decltype(&zip_source_free)> memory(
        zip_source_buffer_create(nullptr, 0, 0, nullptr), zip_source_free);
    zip_t* archive = zip_open_from_source(memory.get(), ZIP_TRUNCATE, nullptr);
    zip_source_keep(memory.get()); // beyond the archive's end
    // The sources point to the pack's own bytes without copying them, so the pack must live until
    // zip_close has read them.
    for (const auto& [name, bytes] : pack)
        zip_file_add(archive, name.c_str(), zip_source_buffer(archive, bytes.data(), bytes.size(), 0), 0);
    zip_stat_t written;
    if (zip_close(archive) != 0 || zip_source_stat(memory.get(), &written) != 0)
        throw std::runtime_error("can't zip a pack");
    std::string bytes(written.size, '\0');
    zip_source_open(memory.get());
    zip_source_read(memory.get(), bytes.data(), bytes.size());
    zip_source_close(memory.get());
    return bytes;
}

} // namespace

json::object Map(const fs::path& root) {
    json::object map;
    for (const auto& [key, pack] : ReadPacks(root))
        map[key] = "packs/" + DigestOfPack(pack) + ".zip?" + std::to_string(Zip(pack).size());
    return map;
}

std::optional<std::string> FindArchive(const fs::path& root, const std::string& digest) {
    for (const auto& [key, pack] : ReadPacks(root))
        if (DigestOfPack(pack) == digest) return Zip(pack);
    return {};
}

} // namespace Sandbox::Packs
