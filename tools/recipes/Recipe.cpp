/*
 * Reads recipes, completes their entries from named styles and writes finished files. `Styled`
 * finds the style that an entry names, has `Filled` walk through it to put in the entry's values,
 * and lays the entry's own settings over the outcome. `Number` and `Pair` then read single
 * settings; they fall back on the given value only when the key is absent, while a value of the
 * wrong type throws.
 */
#include "tools/recipes/Recipe.h"

#include <algorithm>
#include <cctype>
#include <fstream>
#include <iterator>
#include <optional>
#include <stdexcept>

namespace Tallow {

namespace json = boost::json;

namespace {

/// A style with every "$name" replaced by the argument of that name. Without its argument a setting is left
/// out, and with its picture, colour or notes the whole layer, outline or shadow.
std::optional<json::value> Filled(const json::value& style, const json::object& arguments) {
    // Only a "$" at the very start counts. The name runs on over letters, digits and underscores,
    // and the rest is kept as an ending: with "tree" for name, "$name.png" stops at 5 and becomes
    // "tree.png".
    if (const json::string* text = style.if_string(); text && text->starts_with('$')) {
        std::size_t end = 1;
        while (end < text->size() && (std::isalnum((unsigned char)(*text)[end]) || (*text)[end] == '_'))
            ++end;
        const json::value* argument = arguments.if_contains(text->subview(1, end - 1));
        if (!argument) return std::nullopt;
        // Standing alone, the argument keeps its type, so a number, list or object can be passed
        // in. With an ending it must be a string.
        if (end == text->size()) return *argument;
        return json::string(std::string(argument->as_string()) + std::string(text->subview(end)));
    }
    if (const json::array* list = style.if_array()) {
        json::array result;
        // Items without their argument drop out and the later ones move up.
        for (const json::value& item : *list)
            if (auto filled = Filled(item, arguments)) result.push_back(*filled);
        return result;
    }
    if (const json::object* object = style.if_object()) {
        json::object result;
        for (const auto& [key, value] : *object) {
            // Returning nothing makes the level above drop this object in turn: a layer vanishes
            // from its list, a shadow from its owner.
            if (auto filled = Filled(value, arguments))
                result.emplace(key, *filled);
            else if (key == "picture" || key == "path" || key == "colour" || key == "notes")
                return std::nullopt;
        }
        return result;
    }
    return style;
}

} // namespace

json::object ReadRecipe(const std::filesystem::path& file) {
    std::ifstream input(file);
    if (!input) throw std::runtime_error("can't read " + file.string());
    json::parse_options readable;
    readable.allow_comments = true;
    readable.allow_trailing_commas = true;
    const std::string text(std::istreambuf_iterator<char>(input), {});
    json::parser parser({}, readable);
    json::error_code fault;
    const std::size_t read = parser.write(text, fault);
    if (!fault) return parser.release().as_object();
    // `read` is how far the parser came, so the line breaks before it give the line of the fault,
    // counted from 1.
    const auto line = 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(read), '\n');
    throw std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + fault.message());
}

void WriteFile(const std::filesystem::path& file, std::string_view content) {
    std::filesystem::create_directories(file.parent_path());
    const std::filesystem::path draft = file.string() + ".new";
    std::ofstream output(draft, std::ios::binary);
    output << content;
    // Closing flushes what is still buffered, so a full disk may show only now. The check must
    // come after it and before the rename, which leaves the old file in place on failure.
    output.close();
    if (!output) throw std::runtime_error("can't write " + file.string());
    std::filesystem::rename(draft, file);
}

json::object Styled(const json::object& recipe, const json::object& entry) {
    const json::value* name = entry.if_contains("style");
    if (!name) return entry;
    const json::value* styles = recipe.if_contains("styles");
    const json::value* found = styles ? styles->as_object().if_contains(name->as_string()) : nullptr;
    if (!found) throw std::runtime_error("there is no style " + std::string(name->as_string()));
    const json::object& style = found->as_object();
    json::object arguments = entry;
    // `emplace` doesn't touch a key that exists, so the entry's own values win over the defaults.
    if (const json::value* defaults = style.if_contains("defaults"))
        for (const auto& [key, value] : defaults->as_object()) arguments.emplace(key, value);

    json::object result = Filled(style, arguments)->as_object();
    json::array layers;
    // The style's layers go first, the entry's after them. Only the style has been filled: a
    // "$name" in the entry's own layers stays as it is.
    for (const json::object* from : {&std::as_const(result), &entry})
        if (const json::value* own = from->if_contains("layers"))
            layers.insert(layers.end(), own->as_array().begin(), own->as_array().end());
    for (const auto& [key, value] : entry) result[key] = value;
    // Must follow the loop, which has just put the entry's layers alone under this key.
    result["layers"] = std::move(layers);
    return result;
}

double Number(const json::object& from, std::string_view key, double otherwise) {
    const json::value* value = from.if_contains(key);
    return value ? value->to_number<double>() : otherwise;
}

std::pair<double, double> Pair(const json::object& from, std::string_view key,
                               std::pair<double, double> otherwise) {
    const json::value* value = from.if_contains(key);
    if (!value) return otherwise;
    // A single 3 gives (3, 3). A list needs two numbers at least, or `at` throws; further ones are
    // ignored.
    if (!value->is_array()) return {value->to_number<double>(), value->to_number<double>()};
    return {value->at(0).to_number<double>(), value->at(1).to_number<double>()};
}

} // namespace Tallow
