/*
 * Reads and replaces files, and turns times and digests into text. A file that can't be read is an
 * empty result from ReadFile but an exception from ReadJsonFile.
 */
#include "sandbox/Basics.h"

#include <boost/algorithm/hex.hpp>
#include <fstream>
#include <openssl/hmac.h>

namespace Sandbox {
namespace {

std::string Hex(const unsigned char* bytes, unsigned size) {
    std::string text;
    boost::algorithm::hex_lower(bytes, bytes + size, std::back_inserter(text));
    return text;
}

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
    // Room for the longest digest of the library; size then tells the real length. MD5 fills 16
    // bytes, which makes 32 characters.
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &size, kind, nullptr);
    return Hex(digest, size);
}

} // namespace

std::optional<std::string> ReadFile(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    // On Linux a directory may open as a stream without an error, hence the second test.
    if (!stream || !fs::is_regular_file(file)) return {};
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

json::value ReadJsonFile(const fs::path& file) {
    json::parse_options options;
    options.allow_comments = options.allow_trailing_commas = true;
    json::error_code error;
    // A missing file is parsed as empty text, which isn't JSON, so it ends in the same exception
    // as a malformed one.
    json::value value = json::parse(ReadFile(file).value_or(""), error, {}, options);
    if (error) throw std::runtime_error("can't read " + file.string());
    return value;
}

void ReplaceFile(const fs::path& file, std::string_view content) {
    fs::path draft = file.string() + ".new";
    std::ofstream stream(draft, std::ios::binary);
    stream << content;
    // Closing writes out what is still buffered, so only afterwards does the stream tell whether
    // all of it was written. The old file is untouched until the rename.
    stream.close();
    if (!stream) throw std::runtime_error("can't write " + draft.string());
    fs::rename(draft, file);
}

std::string IsoDate(Time time) {
    std::time_t seconds = time;
    std::tm parts{};
    char text[32];
    return {text, std::strftime(text, sizeof text, "%FT%TZ", gmtime_r(&seconds, &parts))};
}

std::string Md5(std::string_view bytes) { return Digest(EVP_md5(), bytes); }
std::string Sha1(std::string_view bytes) { return Digest(EVP_sha1(), bytes); }

std::string Hmac(std::string_view key, std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    HMAC(EVP_sha256(), key.data(), int(key.size()), reinterpret_cast<const unsigned char*>(bytes.data()),
         bytes.size(), digest, &size);
    return Hex(digest, size);
}

} // namespace Sandbox
