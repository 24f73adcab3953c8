#include "platform/motion/Extends.h"

#include "platform/core/FromAsset.h"

#include <boost/json.hpp>

namespace Tallow {
namespace {

JsonObject WithBase(const JsonObject& text, std::string_view folder, int depth) {
    const JsonValue* base = text.if_contains("extends");
    if (!base) return text;
    if (depth > 20) throw JsonError("The " + std::string(folder) + " extend each other in a ring");
    const auto file = FromAsset<JsonValue>(std::string(folder) + "/" + Detail::ReadText(*base) + ".json");
    JsonObject all = WithBase(Detail::ReadObject(file), folder, depth + 1);
    for (const auto& [section, items] : text) {
        if (section == "extends") continue;
        JsonValue& inherited = all[section];
        if (inherited.is_object())
            for (const auto& [name, item] : Detail::ReadObject(items)) inherited.get_object()[name] = item;
        else
            inherited = items;
    }
    return all;
}

} // namespace

JsonObject WithExtended(const JsonObject& text, std::string_view folder) { return WithBase(text, folder, 0); }

} // namespace Tallow
