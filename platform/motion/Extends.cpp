/*
 * Merges a JSON text with the one it extends. The base is read from the folder and resolved first,
 * along with any base of its own, and the nearer text is then laid over the result section by
 * section, so that where both speak the nearer one counts.
 */
#include "platform/motion/Extends.h"

#include "platform/core/FromAsset.h"

#include <boost/json.hpp>

namespace Tallow {
namespace {

/// The parts of a figure say only what differs. A clip or state is written anew, unless it extends its own
/// name.
bool SaysWhatDiffers(std::string_view section, std::string_view name, const JsonValue& item) {
    if (section == "bones" || section == "slots" || section == "skins") return true;
    const JsonValue* base = item.is_object() ? item.get_object().if_contains("extends") : nullptr;
    return base && base->is_string() && base->get_string() == name;
}

void Put(const JsonObject& items, std::string_view section, JsonObject& inherited) {
    for (const auto& [name, item] : items) {
        JsonValue& earlier = inherited[name];
        // The lookup has just made a name that the base lacks as null, so it is no object and
        // takes the item whole.
        if (!earlier.is_object() || !SaysWhatDiffers(section, name, item))
            earlier = item;
        else
            for (const auto& [key, value] : Detail::ReadObject(item))
                if (key != "extends") earlier.get_object()[key] = value;
    }
}

JsonObject WithBase(const JsonObject& text, std::string_view folder, int depth) {
    const JsonValue* base = text.if_contains("extends");
    if (!base) return text;
    // A ring would load files without end, so a text 21 bases down may not extend yet another.
    if (depth > 20) throw JsonError("The " + std::string(folder) + " extend each other in a ring");
    const auto file = FromAsset<JsonValue>(std::string(folder) + "/" + Detail::ReadText(*base) + ".json");
    JsonObject all = WithBase(Detail::ReadObject(file), folder, depth + 1);
    for (const auto& [section, items] : text) {
        if (section == "extends") continue;
        JsonValue& inherited = all[section];
        if (inherited.is_object())
            Put(Detail::ReadObject(items), section, inherited.get_object());
        else
            inherited = items;
    }
    return all;
}

} // namespace

JsonObject WithExtended(const JsonObject& text, std::string_view folder) { return WithBase(text, folder, 0); }

} // namespace Tallow
