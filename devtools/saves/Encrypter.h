#pragma once
#include <optional>
#include <string>
#include <string_view>

/// The cipher of the developers' save files. It only hides: whoever has the game has its passphrase, which is
/// the build's setting `SAVES_PASSPHRASE`.
namespace Tallow::Encrypter {

/// As Base64; none for an empty text.
std::optional<std::string> Encrypt(std::string_view text);
/// None for an empty text, and for one that was written with another passphrase. What is no Base64 is an
/// error.
std::optional<std::string> Decrypt(std::string_view text);

} // namespace Tallow::Encrypter
