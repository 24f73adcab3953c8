/*
 * Turns bytes into lower-case hexadecimal and hashes text with SHA-1 from OpenSSL, whose raw
 * digest goes through the same hexadecimal writer.
 */
#include "data/config/CryptoService.h"

#include "platform/core/Exception.h"

#include <openssl/evp.h>

namespace Tallow {

std::string CryptoService::HexStringFromBytes(std::string_view bytes) const {
    constexpr char Digits[] = "0123456789abcdef";
    std::string text;
    // Unsigned, so that bytes from 128 up give no negative index. The byte 167 gives Digits[10]
    // and Digits[7], "a7".
    for (unsigned char byte : bytes) text += {Digits[byte / 16], Digits[byte % 16]};
    return text;
}

std::string CryptoService::SHA1HashStringForUTF8String(std::string_view text) const {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    if (!EVP_Digest(text.data(), text.size(), digest, &length, EVP_sha1(), nullptr))
        throw Exception("There is no SHA-1 here");
    return HexStringFromBytes({reinterpret_cast<const char*>(digest), length});
}

} // namespace Tallow
