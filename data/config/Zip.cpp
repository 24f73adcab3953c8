/*
 * Unpacks a zip archive that lies in memory into a list of names and bytes. `ReadZip` opens it,
 * then reads the entries by index, passing each read what is left of one shared budget. An archive
 * that can't be opened, or an entry that can't be read whole, ends it with a `FormatError` and no
 * partial list.
 */
#include "data/config/Zip.h"

#include "platform/core/Exception.h"

#include <zip.h>

namespace Tallow {
namespace {

constexpr size_t MostBytes = 256 << 20; // unpacked, of all entries together

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

Archive Open(std::string_view bytes) {
    // The 0 keeps ownership of the bytes with the caller: they are not copied, so they must
    // outlive the archive.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    Archive zip(source ? zip_open_from_source(source, ZIP_RDONLY, nullptr) : nullptr, zip_discard);
    if (zip) return zip;
    // Only a successful open takes over the source, so after a failed one it is still ours to
    // free.
    zip_source_free(source);
    throw FormatError("The data pack is no archive");
}

ZipEntry ReadEntry(zip_t* zip, zip_uint64_t index, size_t room) {
    zip_stat_t info;
    // The size is checked before the buffer is allocated, so a huge declared size costs no memory.
    if (zip_stat_index(zip, index, 0, &info) != 0 || info.size > room)
        throw FormatError("An entry of the data pack can't be read");
    std::string bytes(info.size, '\0');
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(zip, index, 0), zip_fclose);
    char beyond; // the entry's checksum is compared only at its end
    // The last read must give 0: 1 means more data than declared, -1 a wrong checksum.
    if (!file || zip_fread(file.get(), bytes.data(), bytes.size()) != zip_int64_t(bytes.size()) ||
        zip_fread(file.get(), &beyond, 1) != 0)
        throw FormatError("An entry of the data pack is damaged");
    return {info.name, std::move(bytes)};
}

} // namespace

std::vector<ZipEntry> ReadZip(std::string_view archive) {
    Archive zip = Open(archive);
    std::vector<ZipEntry> entries;
    size_t room = MostBytes;
    for (zip_int64_t i = 0; i < zip_get_num_entries(zip.get(), 0); ++i) {
        entries.push_back(ReadEntry(zip.get(), zip_uint64_t(i), room));
        // Can't wrap below zero, as `ReadEntry` refuses anything above `room`. After an entry of
        // 200 MiB, 56 MiB are left, and one of 60 MiB throws.
        room -= entries.back().Bytes.size();
    }
    return entries;
}

} // namespace Tallow
