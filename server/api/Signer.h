#pragma once
#include "platform/core/Json.h"

/// The digests by which the server notices an altered request. They hold no secret.
namespace Tallow::Signer {

/// MD5, in lower-case hexadecimal.
std::string Sign(std::string_view text);
/// The digest of "name=value&...", sorted by the names in lower case. An object or a list among the values
/// stands as its own digest.
std::string SignObject(const JsonObject& object);

} // namespace Tallow::Signer
