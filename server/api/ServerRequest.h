#pragma once
#include "platform/core/Json.h"

namespace Tallow {

enum class RuntimePlatform { Android = 1, Ios = 2 };

/// The signed envelope in which every call travels.
struct ServerRequest {
    /// An access token, and the member that carries it: "atn", or "at" for one of the older scheme.
    struct Token {
        std::string Member, Value;
    };
    /// `path` as in "v1/Data/get". A payload with a member named like one of the envelope's is an
    /// `ArgumentError`.
    ServerRequest(const std::string& path, const JsonValue& payload, const std::optional<Token>& token);

    /// Plain ASCII, with the very text of the payload that was signed.
    std::string Body;
    /// The same as a tree.
    JsonObject Members;
};

} // namespace Tallow
