/*
 * Wraps OpenSSL's EVP functions for AES and Base64 so that callers deal in strings. Both AES
 * directions go through one helper that returns nothing on failure; enciphering turns that into an
 * exception, deciphering hands it to the caller. Each function allocates room for the longest
 * possible result, then cuts it to the length that OpenSSL reports.
 */
#include "data/config/Cipher.h"

#include "platform/core/Exception.h"

#include <memory>
#include <openssl/evp.h>

namespace Tallow {
namespace {

const unsigned char* BytesOf(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// The numbers are passed to EVP_CipherInit_ex as its direction flag.
enum class Way { Encipher = 1, Decipher = 0 };

std::optional<std::string> RunAes(std::string_view bytes, const std::string& key, const std::string& vector,
                                  Way way) {
    // OpenSSL gets key and vector as bare pointers without a length, so the caller must keep to
    // the sizes that the header names.
    const EVP_CIPHER* kind = key.size() == 32 ? EVP_aes_256_cbc() : EVP_aes_128_cbc();
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                           EVP_CIPHER_CTX_free);
    // Padding can add a whole block: 16 bytes encipher to 32.
    std::string result(bytes.size() + Aes::BlockSize, '\0');
    int length = 0, rest = 0;
    // The final call writes behind what the update wrote. When deciphering, it also fails on bad
    // padding, as a wrong key mostly causes.
    const bool isDone =
        EVP_CipherInit_ex(cipher.get(), kind, nullptr, BytesOf(key), BytesOf(vector), int(way)) &&
        EVP_CipherUpdate(cipher.get(), BytesOf(result), &length, BytesOf(bytes), int(bytes.size())) &&
        EVP_CipherFinal_ex(cipher.get(), BytesOf(result) + length, &rest);
    if (!isDone) return {};
    result.resize(size_t(length + rest));
    return result;
}

} // namespace

std::string Aes::Encipher(std::string_view bytes, const std::string& key, const std::string& vector) {
    if (auto result = RunAes(bytes, key, vector, Way::Encipher)) return *std::move(result);
    throw Exception("There is no AES here");
}

std::optional<std::string> Aes::Decipher(std::string_view bytes, const std::string& key,
                                         const std::string& vector) {
    return RunAes(bytes, key, vector, Way::Decipher);
}

std::string Base64::Encode(std::string_view bytes) {
    // The extra byte is for the zero that EVP_EncodeBlock appends: 4 bytes need 8 characters and 9
    // of room.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(size_t(EVP_EncodeBlock(BytesOf(text), BytesOf(bytes), int(bytes.size()))));
    return text;
}

std::string Base64::Decode(std::string_view text) {
    std::string bytes(text.size() / 4 * 3 + 3, '\0');
    const int length = EVP_DecodeBlock(BytesOf(bytes), BytesOf(text), int(text.size()));
    if (length < 0) throw FormatError("A text is no Base64");
    // EVP_DecodeBlock counts padding as decoded zero bytes: "TQ==" yields 3, of which 1 is kept.
    const int padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    bytes.resize(size_t(length - padding));
    return bytes;
}

} // namespace Tallow
