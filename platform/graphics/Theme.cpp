/*
 * Answers questions about colours, type sizes and the font from `theme.json`, which is read at the
 * first question and then kept. Type sizes in other JSON come through here too, so that a name can
 * stand for a number.
 */
#include "platform/graphics/Theme.h"
#include "platform/core/FromAsset.h"
#include <boost/json/value.hpp>

namespace Tallow {
namespace {

// As it stands in its file.
struct ThemeFile {
    std::map<std::string, Color, std::less<>> colours;
    std::map<std::string, JsonValue, std::less<>> type; // sizes, and the font
};
BOOST_DESCRIBE_STRUCT(ThemeFile, (), (colours, type))

const ThemeFile& File() {
    // Should reading throw, the static stays unmade and the next call reads again.
    static const ThemeFile& file = *new ThemeFile(FromAsset<ThemeFile>("theme.json"));
    return file;
}

} // namespace

const Color* Theme::FindColor(std::string_view name) {
    const auto found = File().colours.find(name);
    // The pointer leads into the map, which stays unchanged and is never freed, so callers may
    // keep it.
    return found == File().colours.end() ? nullptr : &found->second;
}

float Theme::TypeSize(std::string_view name) {
    const auto found = File().type.find(name);
    if (found == File().type.end()) throw NotFoundError("The theme has no type " + std::string(name));
    float size = 0;
    ReadJson(found->second, size);
    return size;
}

const std::string& Theme::FontName() {
    // `at` throws when the theme names no font.
    static const std::string& name = *new std::string(File().type.at("font").as_string());
    return name;
}

void JsonForm<TypeSize>::Read(const JsonValue& json, TypeSize& value) {
    if (json.is_string()) {
        std::string name;
        ReadJson(json, name);
        value.Value = Theme::TypeSize(name);
    } else {
        ReadJson(json, value.Value);
    }
}

} // namespace Tallow
