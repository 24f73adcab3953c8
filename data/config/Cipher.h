#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Tallow {

/// AES in CBC mode with PKCS7 padding; the key's length, 16 or 32 bytes, says which. The vector has 16 bytes.
namespace Aes {

inline constexpr size_t BlockSize = 16;

std::string Encipher(std::string_view bytes, const std::string& key, const std::string& vector);
/// None when the bytes don't decipher.
std::optional<std::string> Decipher(std::string_view bytes, const std::string& key,
                                    const std::string& vector);

} // namespace Aes

/// The standard alphabet, padded, without line breaks.
namespace Base64 {

std::string Encode(std::string_view bytes);
/// Anything else is a `FormatError`.
std::string Decode(std::string_view text);

} // namespace Base64

} // namespace Tallow
