#include "platform/motion/Extends.h"

#include "platform/core/FromAsset.h"

#include <boost/json.hpp>

namespace Tallow {
namespace {

/// The parts of a figure say only what differs; a clip or state is written anew.
bool SaysWhatDiffers(std::string_view section) {
    return section == "bones" || section == "slots" || section == "skins";
}

void Put(const JsonObject& items, JsonObject& inherited, bool saysWhatDiffers) {
    for (const auto& [name, item] : items) {
        JsonValue& earlier = inherited[name];
        if (saysWhatDiffers && earlier.is_object())
            Put(Detail::ReadObject(item), earlier.get_object(), false);
        else
            earlier = item;
    }
}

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
            Put(Detail::ReadObject(items), inherited.get_object(), SaysWhatDiffers(section));
        else
            inherited = items;
    }
    return all;
}

} // namespace

JsonObject WithExtended(const JsonObject& text, std::string_view folder) { return WithBase(text, folder, 0); }

} // namespace Tallow
