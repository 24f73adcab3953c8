/*
 * Turns JSON text into a Boost value tree and back, and holds the conversions from tree to plain
 * values that the templates in Json.h call. Text enters through ParseJson, which throws with a
 * line number; the readers in Detail then take values from the tree and throw without one. A
 * reader knows nothing of where its value stands, so ReadRecord and ReadElement wrap it in
 * WithKey, and the path grows key by key as the error travels outwards. StrictJson switches on two
 * more checks: repeated keys while parsing, unknown keys while reading a record.
 */
#include "platform/core/Json.h"

#include <boost/json.hpp>
#include <boost/json/basic_parser_impl.hpp>
#include <charconv>
#include <cmath>

namespace Tallow {
namespace {

std::string_view KindOf(const JsonValue& json) {
    switch (json.kind()) {
    case boost::json::kind::null: return "null";
    case boost::json::kind::bool_: return "a truth value";
    case boost::json::kind::string: return "a text";
    case boost::json::kind::array: return "a list";
    case boost::json::kind::object: return "an object";
    default: return "a number";
    }
}

JsonError WrongKind(std::string_view wanted, const JsonValue& json) {
    return JsonError("Expected " + std::string(wanted) + ", found " + std::string(KindOf(json)));
}

/// Listens to a parser and stops it at a key that its object has already; a plain parser would keep the last
/// one.
struct RepeatedKey {
    using Error = boost::json::error_code;
    using Text = boost::json::string_view;
    static constexpr size_t max_array_size = -1, max_object_size = -1, max_string_size = -1,
                            max_key_size = -1;

    // Each open object has its own set of keys, the innermost last: in {"a": {"a": 1}} the two
    // keys land in different sets and don't clash.
    bool on_object_begin(Error&) {
        Objects.emplace_back();
        return true;
    }
    bool on_object_end(size_t, Error&) {
        Objects.pop_back();
        return true;
    }
    bool on_key_part(Text part, size_t, Error&) {
        Parts += part;
        return true;
    }
    // A key may come in pieces, which on_key_part gathers; they are taken out of Parts here so
    // that they don't run into the next key. Key stays filled after a refusal, because ParseJson
    // names it in its message.
    bool on_key(Text part, size_t, Error& error) {
        Key = std::exchange(Parts, {}) + std::string(part);
        if (Objects.back().insert(Key).second) return true;
        // The code only stops the parser; ParseJson writes its own message.
        error = boost::json::error::syntax;
        return false;
    }
    bool on_document_begin(Error&) { return true; }
    bool on_document_end(Error&) { return true; }
    bool on_array_begin(Error&) { return true; }
    bool on_array_end(size_t, Error&) { return true; }
    bool on_string_part(Text, size_t, Error&) { return true; }
    bool on_string(Text, size_t, Error&) { return true; }
    bool on_number_part(Text, Error&) { return true; }
    bool on_int64(std::int64_t, Text, Error&) { return true; }
    bool on_uint64(std::uint64_t, Text, Error&) { return true; }
    bool on_double(double, Text, Error&) { return true; }
    bool on_bool(bool, Error&) { return true; }
    bool on_null(Error&) { return true; }
    bool on_comment_part(Text, Error&) { return true; }
    bool on_comment(Text, Error&) { return true; }

    std::vector<std::set<std::string>> Objects;
    std::string Parts, Key;
};

class Printer {
public:
    explicit Printer(JsonLayout layout) : _isIndented(layout == JsonLayout::Indented) {}

    void Print(const JsonValue& json) {
        if (json.is_object())
            PrintItems('{', '}', json.get_object(), [this](const auto& item) {
                Text += boost::json::serialize(boost::json::string(item.key()));
                Text += _isIndented ? ": " : ":";
                Print(item.value());
            });
        else if (json.is_array())
            PrintItems('[', ']', json.get_array(), [this](const JsonValue& item) { Print(item); });
        else if (json.is_double())
            PrintNumber(json.get_double());
        else
            Text += boost::json::serialize(json);
    }
    std::string Text;

private:
    template <class Items, class PrintItem>
    void PrintItems(char open, char close, const Items& items, PrintItem printItem) {
        Text += open;
        ++_depth;
        bool isFirst = true;
        for (const auto& item : items) {
            if (!isFirst) Text += ',';
            isFirst = false;
            BreakLine();
            printItem(item);
        }
        // The depth drops before the last line break, so that the closing bracket lines up with
        // the line that opened it. For an empty list isFirst is still true, and it prints as []
        // without a break.
        --_depth;
        if (!isFirst) BreakLine();
        Text += close;
    }
    void PrintNumber(double value) {
        if (!std::isfinite(value)) {
            Text += "null";
            return;
        }
        std::string number = ToText(value);
        Text += number;
        if (number.find_first_of(".e") == std::string::npos) Text += ".0"; // reads back as a fraction
    }
    void BreakLine() {
        if (!_isIndented) return;
        Text += '\n';
        Text.append(size_t(_depth) * 2, ' ');
    }
    bool _isIndented;
    int _depth = 0;
};

} // namespace

// Works from the inside out: "Expected a number" becomes "x: Expected a number", then "[3].x:
// Expected a number", then "items[3].x: Expected a number". Only the first key brings the colon,
// and a path that starts with a bracket takes no dot before it.
void JsonError::AddKey(std::string_view key) {
    std::string_view joint = !_hasPath ? ": " : _message.starts_with('[') ? "" : ".";
    _message = std::string(key) + std::string(joint) + _message;
    _hasPath = true;
}

JsonValue ParseJson(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    boost::json::parse_options options;
    options.allow_comments = true;
    options.allow_trailing_commas = true;
    options.max_depth = 200;
    auto lineAt = [&](size_t place) {
        return "Line " +
               std::to_string(1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(place), '\n'));
    };
    boost::json::stream_parser parser({}, options);
    boost::json::error_code error;
    // With an unfinished comment the parser claims to have read more than there is.
    size_t read = std::min(parser.write_some(text.data(), text.size(), error), text.size());
    // Finds a text that ends too early, such as "[1, 2". A read that stops short without an error
    // means that a complete value is followed by something else, as in "{} x".
    if (!error && read == text.size()) parser.finish(error);
    if (error || read != text.size())
        throw JsonError(lineAt(read) + " is no JSON: " + (error ? error.message() : "text after the end"));

    if (StrictJson::IsOn()) {
        // A second pass with the same options over a text already known to be valid, so an error
        // here comes from RepeatedKey alone.
        boost::json::basic_parser<RepeatedKey> keys(options);
        read = keys.write_some(false, text.data(), text.size(), error);
        if (error)
            throw JsonError(lineAt(read) + ": '" + keys.handler().Key + "' stands twice in its object");
    }
    return parser.release();
}

std::string PrintJson(const JsonValue& value, JsonLayout layout) {
    Printer printer(layout);
    printer.Print(value);
    return std::move(printer.Text);
}

// The caller passes the range of its type and casts the result to it. For uint64 the bits make a
// detour through int64: 18446744073709551615 returns as -1, and the cast gives it back.
std::int64_t Detail::ReadWhole(const JsonValue& json, std::int64_t least, std::uint64_t most) {
    std::int64_t value = 0;
    if (json.is_int64()) {
        value = json.get_int64();
    } else if (json.is_uint64()) {
        if (json.get_uint64() > most) throw JsonError("The number is too large");
        return std::int64_t(json.get_uint64());
    } else if (json.is_double() && json.get_double() == std::floor(json.get_double()) &&
               std::abs(json.get_double()) < 9e15) {
        // Takes 3.0 but not 3.5. Below 9e15, which is less than 2^53, a double holds every whole
        // number exactly, so the cast loses nothing; infinity and NaN don't get here.
        value = std::int64_t(json.get_double());
    } else if (json.is_string()) {
        try {
            value = ParseInt64(json.get_string());
        } catch (const Exception& error) {
            // Thrown anew as a JsonError, since WithKey catches that type alone and the path would
            // be missing otherwise.
            throw JsonError(error.Message());
        }
    } else if (json.is_bool()) {
        value = json.get_bool();
    } else {
        throw WrongKind("a whole number", json);
    }
    // A negative value is kept out of the unsigned comparison, where -1 would become huge and
    // exceed the 127 of an int8.
    if (value < least || (value > 0 && std::uint64_t(value) > most))
        throw JsonError("The number is out of range");
    return value;
}

double Detail::ReadNumber(const JsonValue& json) {
    if (json.is_double()) return json.get_double();
    if (json.is_int64()) return double(json.get_int64());
    if (json.is_uint64()) return double(json.get_uint64());
    if (!json.is_string()) throw WrongKind("a number", json);
    try {
        return ParseNumber(json.get_string());
    } catch (const Exception& error) {
        throw JsonError(error.Message());
    }
}

bool Detail::ReadBool(const JsonValue& json) {
    if (json.is_bool()) return json.get_bool();
    if (json.is_int64()) return json.get_int64() != 0;
    if (json.is_string() && ToLower(json.get_string()) == "true") return true;
    if (json.is_string() && ToLower(json.get_string()) == "false") return false;
    throw WrongKind("a truth value", json);
}

// Other scalars give their JSON text, so 5 becomes "5" and true becomes "true"; null gives an
// empty text.
std::string Detail::ReadText(const JsonValue& json) {
    if (json.is_string()) return std::string(json.get_string());
    if (json.is_null()) return {};
    if (json.is_structured()) throw WrongKind("a text", json);
    return PrintJson(json);
}

void Detail::RefuseUnknown(const JsonObject& object, const std::vector<std::string_view>& known) {
    for (const auto& item : object)
        if (std::find(known.begin(), known.end(), item.key()) == known.end())
            throw JsonError("There is no '" + std::string(item.key()) + "', only " +
                            Join(std::vector<std::string>(known.begin(), known.end()), ", "));
}

// Goes by the described fields, not by the keys of the object, so a field without a key is left
// untouched. Unknown keys are refused last, when the record has already been filled.
void Detail::ReadRecord(const JsonValue& json, std::span<const FieldToRead> fields) {
    const JsonObject& object = ReadObject(json);
    for (const FieldToRead& field : fields)
        if (const JsonValue* item = object.if_contains(field.Name))
            WithKey(field.Name, [&] { field.Read(*item, field.Value); });
    if (!StrictJson::IsOn()) return;
    std::vector<std::string_view> names;
    for (const FieldToRead& field : fields) names.push_back(field.Name);
    RefuseUnknown(object, names);
}

JsonValue Detail::WriteRecord(std::span<const FieldToWrite> fields) {
    JsonObject object;
    for (const FieldToWrite& field : fields) object[field.Name] = field.Write(field.Value);
    return object;
}

void Detail::ReadElement(const JsonValue& json, size_t place, void* value,
                         void (*read)(const JsonValue&, void*)) {
    WithKey("[" + std::to_string(place) + "]", [&] { read(json, value); });
}

const JsonArray& Detail::ReadArray(const JsonValue& json) {
    if (!json.is_array()) throw WrongKind("a list", json);
    return json.get_array();
}

const JsonObject& Detail::ReadObject(const JsonValue& json) {
    if (!json.is_object()) throw WrongKind("an object", json);
    return json.get_object();
}

// Widened directly, 0.1f would be 0.10000000149011612. Going through the text of the float gives
// the double the digits that ToText writes for the float.
JsonValue Detail::WriteFloat(float value) {
    return std::isfinite(value) ? ParseNumber(ToText(value)) : double(value);
}

// An exact name wins, even one that stands for several bits. Otherwise the value is taken apart:
// with A = 1, B = 2 and C = 4, 5 gives "A, C", while 9 leaves 8 over and is written as "9".
std::string Detail::EnumName(std::span<const EnumEntry> entries, std::int64_t value) {
    for (const EnumEntry& entry : entries)
        if (entry.Value == value) return std::string(entry.Name);
    std::string flags;
    std::int64_t left = value;
    for (const EnumEntry& entry : entries) {
        // Zero would match any value and a negative entry would claim the high bits, so both are
        // passed over. A flag counts only while all its bits are left, so no bit is named twice.
        if (entry.Value <= 0 || (left & entry.Value) != entry.Value) continue;
        left &= ~entry.Value;
        flags += (flags.empty() ? "" : ", ") + std::string(entry.Name);
    }
    return left == 0 && !flags.empty() ? flags : std::to_string(value);
}

std::optional<std::int64_t> Detail::EnumValue(std::span<const EnumEntry> entries, std::string_view text) {
    text = Trim(text);
    if (text.empty()) return {};
    std::int64_t value = 0;
    auto [end, error] =
        std::from_chars(text.data() + text.starts_with('+'), text.data() + text.size(), value);
    // Digits with something behind them, as in "12x", are refused at once. A number needs no entry
    // of its own. If none could be read, the text is taken as names, and "A, C" gives 1 | 4 = 5.
    if (error == std::errc()) return end == text.data() + text.size() ? std::optional(value) : std::nullopt;
    for (const std::string& part : Split(text, ',')) {
        auto named = std::find_if(entries.begin(), entries.end(),
                                  [name = Trim(part)](const EnumEntry& entry) { return entry.Name == name; });
        if (named == entries.end()) return {};
        value |= named->Value;
    }
    return value;
}

} // namespace Tallow
