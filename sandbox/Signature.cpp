/*
 * Signs a call by reducing its JSON to text and hashing from the inside out: DigestOf joins an
 * object's sorted pairs, and SignedText renders their values, going back to DigestOf for nested
 * ones. SignatureOf first adds parts of the path and fields of the envelope to the payload.
 */
#include "sandbox/Signature.h"

#include <boost/algorithm/string.hpp>
#include <boost/locale/encoding_utf.hpp>

namespace Sandbox {
namespace {

std::string DigestOf(const json::object& object);

std::string SignedText(const json::value& value) {
    switch (value.kind()) {
    case json::kind::null: return "";
    case json::kind::bool_: return value.get_bool() ? "True" : "False";
    case json::kind::string: return std::string(value.get_string());
    case json::kind::object: return DigestOf(value.get_object());
    case json::kind::array: {
        json::object numbered;
        // Items get the keys "0", "1" and so on, which are then sorted as text: "10" comes before
        // "2".
        for (const json::value& item : value.get_array())
            numbered.emplace(std::to_string(numbered.size()), item);
        return DigestOf(numbered);
    }
    case json::kind::double_: {
        char text[32];
        return {text, size_t(std::snprintf(text, sizeof text, "%.15G", value.get_double()))};
    }
    default: return json::serialize(value);
    }
}

std::string DigestOf(const json::object& object) {
    // Sorts by the UTF-16 units of the lowercase names, and keeps both of two keys that differ in
    // case alone. {"B": true, "a": 1} becomes "a=1&b=True".
    std::multimap<std::u16string, std::string> pairs;
    for (const auto& [key, value] : object) {
        std::string name = boost::to_lower_copy(std::string(key));
        pairs.emplace(boost::locale::conv::utf_to_utf<char16_t>(name), name + "=" + SignedText(value));
    }
    std::string text;
    for (const auto& [name, pair] : pairs) text += (text.empty() ? "" : "&") + pair;
    return Md5(text);
}

} // namespace

std::string SignatureOf(const json::object& envelope, const std::string& path) {
    std::vector<std::string> segments;
    boost::split(segments, boost::to_lower_copy(path), boost::is_any_of("/"));
    json::object tree = envelope.at("p").as_object();
    // "1/Friends/Ask" gives "friends" and "ask"; a path with fewer than three segments throws.
    // Payload members of the same names are replaced.
    tree["c"] = segments.at(1);
    tree["a"] = segments.at(2);
    for (const char* name : {"cv", "cp", "at", "atn"})
        if (!envelope.at(name).is_null()) tree[name] = envelope.at(name);
    return DigestOf(tree);
}

} // namespace Sandbox
