#pragma once
#include <boost/describe.hpp>
#include <boost/json.hpp>

#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

// A map by numbers is an object too, as the game reads it.
namespace boost::json {

template <class T>
void tag_invoke(value_from_tag, value& written, const std::map<int, T>& map) {
    object& members = written.emplace_object();
    for (const auto& [id, item] : map) members[std::to_string(id)] = value_from(item);
}
template <class T>
std::map<int, T> tag_invoke(value_to_tag<std::map<int, T>>, const value& written) {
    std::map<int, T> map;
    for (const auto& [id, item] : written.as_object()) map[std::stoi(id)] = value_to<T>(item);
    return map;
}

} // namespace boost::json

/// A small game server for one machine. It shares no code with the game, so that each checks the other.
namespace Sandbox {

namespace fs = std::filesystem;
namespace json = boost::json;
using json::value_from;

/// Seconds since 1970, UTC.
using Time = std::int64_t;
inline constexpr Time Hour = 60 * 60, Day = 24 * Hour;

/// Ends a call with an error envelope.
struct Refusal {
    int code;
    std::string name, text;

    static Refusal BadRequest(std::string text) { return {400, "BadRequest", std::move(text)}; }
};

template <class T>
T Member(const json::value& object, std::string_view name) {
    return json::value_to<T>(object.at(name));
}
inline std::string Text(const json::value& object, std::string_view name) {
    return Member<std::string>(object, name);
}
inline int Number(const json::value& object, std::string_view name) { return Member<int>(object, name); }

std::optional<std::string> ReadFile(const fs::path& file);
/// Comments and trailing commas are allowed.
json::value ReadJsonFile(const fs::path& file);
/// Leaves the old content or the new, whenever it is interrupted.
void ReplaceFile(const fs::path& file, std::string_view content);

/// "2026-01-31T18:00:00Z"
std::string IsoDate(Time time);

// Digests, in lower-case hexadecimal.
std::string Md5(std::string_view bytes);
std::string Sha1(std::string_view bytes);
std::string Hmac(std::string_view key, std::string_view bytes);

} // namespace Sandbox
