/*
 * Builds the signed body of a call to the game server. The payload is printed once as ASCII; the
 * signature is made over what that text parses to, together with the call's names, the version,
 * the platform and the token, and the same text then goes into the body.
 */
#include "server/api/ServerRequest.h"

#include "server/api/Signer.h"
#include "server/transport/DefaultServerSettings.h"

#include <boost/locale/encoding_utf.hpp>

namespace Tallow {
namespace {

/// The server takes bodies byte for byte, so all beyond the tilde is escaped.
std::string PrintAsciiJson(const JsonValue& value) {
    std::string text;
    for (char16_t unit : boost::locale::conv::utf_to_utf<char16_t>(PrintJson(value))) {
        if (unit <= '~') {
            text += char(unit);
            continue;
        }
        text += "\\u";
        // Four hex digits, highest first: U+00E9 gives 0, 0, e, 9.
        for (int shift : {12, 8, 4, 0}) text += "0123456789abcdef"[unit >> shift & 15];
    }
    return text;
}

void AddSigned(JsonObject& tree, std::string_view name, const JsonValue& value) {
    // A payload's own member of the same name would make the signed tree ambiguous, so it is
    // refused.
    if (!tree.emplace(name, value).second) throw ArgumentError(Format("A payload has a member {0}", name));
}

} // namespace

ServerRequest::ServerRequest(const std::string& path, const JsonValue& payload,
                             const std::optional<Token>& token) {
    // "Game/Life/Send" signs "life" as c and "send" as a; the first segment is only counted.
    std::vector<std::string> segments = Split(ToLower(path), '/');
    if (segments.size() != 3) throw ArgumentError("A path has three segments: " + path);
    std::string payloadText = PrintAsciiJson(payload);
    Members = {{"p", ParseJson(payloadText)},
               {"s", nullptr},
               {"cv", DefaultServerSettings::ClientVersion()},
               {"at", nullptr},
               {"atn", nullptr},
               {"cp", int(RuntimePlatform::Android)}};
    if (token) Members[token->Member] = token->Value;

    JsonObject tree = Detail::ReadObject(Members["p"]);
    AddSigned(tree, "c", WriteJson(segments[1]));
    AddSigned(tree, "a", WriteJson(segments[2]));
    // Members that are null stay out of the signature, yet stand in the body as null.
    for (const char* name : {"cv", "cp", "at", "atn"})
        if (!Members[name].is_null()) AddSigned(tree, name, Members[name]);
    Members["s"] = Signer::SignObject(tree);

    for (const auto& [name, value] : Members) // a fraction that was read back might print differently
        Body += Format("{0}\"{1}\":{2}", Body.empty() ? "{" : ",", std::string_view(name),
                       name == "p" ? payloadText : PrintAsciiJson(value));
    Body += "}";
}

} // namespace Tallow
