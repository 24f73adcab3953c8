/*
 * Maps C++ values to JSON and back by choosing a JsonForm for the type at compile time. FromJson
 * parses the text and hands the tree to ReadJson; ToJson goes the other way through WriteJson and
 * PrintJson. The forms of containers, pointers and records come back to the forms of what they
 * hold, so a nested type works as soon as each of its parts has one. Work that doesn't depend on
 * the type is left to plain functions in Detail, defined in Json.cpp. A read that throws may leave
 * its target partly filled.
 */
#pragma once
#include "platform/core/OrderedMap.h"
#include "platform/core/Text.h"

#include <boost/describe.hpp>
#include <boost/json/value.hpp>
#include <boost/mp11/algorithm.hpp>

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <span>
#include <string>
#include <unordered_map>
#include <vector>

/// JSON for records whose fields are described once, with `BOOST_DESCRIBE_STRUCT` or `BOOST_DESCRIBE_CLASS`;
/// enumerations with `BOOST_DESCRIBE_ENUM`. Fields go by their exact names: unknown keys are ignored, absent
/// ones keep their defaults. Enumerations are written by name and read by name or number. Key order is kept.
namespace Tallow {

using JsonValue = boost::json::value;
using JsonObject = boost::json::object;
using JsonArray = boost::json::array;

/// A text that is no JSON, or a value of the wrong kind; the message begins with the path to it.
class JsonError : public FormatError {
public:
    using FormatError::FormatError;
    /// Puts a key before the path.
    void AddKey(std::string_view key);

private:
    // False while the message is bare; AddKey tells by it the first key, which takes a colon, from
    // the later ones.
    bool _hasPath = false;
};

/// While one lives, a key that stands twice or that its record doesn't know is an error: for what people
/// write by hand.
class StrictJson {
public:
    // Scopes may nest, and strictness ends with the last of them. One has to live through both
    // ParseJson, which finds repeated keys, and ReadJson, which finds unknown ones.
    StrictJson() { ++_count; }
    ~StrictJson() { --_count; }
    // A copy would lower the count at its end without having raised it.
    StrictJson(const StrictJson&) = delete;
    static bool IsOn() { return _count > 0; }

private:
    // Each thread counts for itself, so work handed to another thread isn't read strictly.
    static inline thread_local int _count = 0;
};

enum class JsonLayout { Compact, Indented };

/// Comments and trailing commas are allowed.
JsonValue ParseJson(std::string_view text);
std::string PrintJson(const JsonValue& value, JsonLayout layout = JsonLayout::Compact);

/// How a type is read and written. Specialise it for a type that isn't described.
template <class T, class = void>
struct JsonForm;

template <class T>
void ReadJson(const JsonValue& json, T& value) {
    JsonForm<T>::Read(json, value);
}
template <class T>
JsonValue WriteJson(const T& value) {
    return JsonForm<T>::Write(value);
}
template <class T>
T FromJson(std::string_view text) {
    T value{};
    ReadJson(ParseJson(text), value);
    return value;
}
template <class T>
std::string ToJson(const T& value, JsonLayout layout = JsonLayout::Compact) {
    return PrintJson(WriteJson(value), layout);
}

namespace Detail {

std::int64_t ReadWhole(const JsonValue& json, std::int64_t least, std::uint64_t most);
double ReadNumber(const JsonValue& json);
bool ReadBool(const JsonValue& json);
std::string ReadText(const JsonValue& json);
const JsonArray& ReadArray(const JsonValue& json);
const JsonObject& ReadObject(const JsonValue& json);
JsonValue WriteFloat(float value);

struct EnumEntry {
    std::string_view Name;
    std::int64_t Value;
};
template <template <class...> class List, class... Entry>
constexpr std::array<EnumEntry, sizeof...(Entry)> EntriesOf(List<Entry...>) {
    return {EnumEntry{Entry::name, std::int64_t(Entry::value)}...};
}
template <class E>
std::span<const EnumEntry> EnumEntries() {
    // Static, so that the span returned stays valid after the call.
    static constexpr auto entries = EntriesOf(boost::describe::describe_enumerators<E>());
    return entries;
}
std::string EnumName(std::span<const EnumEntry> entries, std::int64_t value);
std::optional<std::int64_t> EnumValue(std::span<const EnumEntry> entries, std::string_view text);

// Calls nest as the reading does, so the innermost key is added first. The error is caught by
// reference and the same object is thrown on, which is why the keys add up.
template <class Function>
void WithKey(std::string_view key, Function&& function) {
    try {
        function();
    } catch (JsonError& error) {
        error.AddKey(key);
        throw;
    }
}

template <class T>
concept Map = requires(T map, typename T::key_type key) {
    typename T::mapped_type;
    map[key];
};
// Excluding maps keeps the two concepts apart: a type that met both would match two forms and not
// compile.
template <class T>
concept Set = !Map<T> && requires(T set, typename T::key_type key) { set.insert(key); };

// Private fields and those inherited from described bases are included.
template <class T>
using Fields =
    boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited>;

/// A record is a table of its fields, so that code is made for each type and not for each field.
struct FieldToRead {
    const char* Name;
    void* Value;
    void (*Read)(const JsonValue& json, void* value);
};
struct FieldToWrite {
    const char* Name;
    const void* Value;
    JsonValue (*Write)(const void* value);
};
// Gives every field type the same signature, so that one table can hold them all. The pointer must
// really lead to a T; FieldsOf makes sure of it by taking the address and the type from the same
// member.
template <class T>
void ReadErased(const JsonValue& json, void* value) {
    JsonForm<T>::Read(json, *static_cast<T*>(value));
}
template <class T>
JsonValue WriteErased(const void* value) {
    return JsonForm<T>::Write(*static_cast<const T*>(value));
}
// The rows point into the record, so a table is of use only while the record lives and stays where
// it is.
template <class T, template <class...> class List, class... Field>
std::array<FieldToRead, sizeof...(Field)> FieldsOf(T& record, List<Field...>) {
    return {FieldToRead{Field::name, &(record.*Field::pointer),
                        ReadErased<std::remove_cvref_t<decltype(record.*Field::pointer)>>}...};
}
template <class T, template <class...> class List, class... Field>
std::array<FieldToWrite, sizeof...(Field)> FieldsOf(const T& record, List<Field...>) {
    return {FieldToWrite{Field::name, &(record.*Field::pointer),
                         WriteErased<std::remove_cvref_t<decltype(record.*Field::pointer)>>}...};
}
void RefuseUnknown(const JsonObject& object, const std::vector<std::string_view>& known);
void ReadRecord(const JsonValue& json, std::span<const FieldToRead> fields);
JsonValue WriteRecord(std::span<const FieldToWrite> fields);
/// Reads the element of a list; an error names its place.
void ReadElement(const JsonValue& json, size_t place, void* value, void (*read)(const JsonValue&, void*));

} // namespace Detail

/// The values of a described enumeration, in the order of their description.
template <class E>
std::vector<E> EnumValues() {
    std::vector<E> values;
    for (const auto& entry : Detail::EnumEntries<E>()) values.push_back(E(entry.Value));
    return values;
}
/// The name of a value; flags as "A, B"; a number when it has no name.
template <class E>
std::string EnumName(E value) {
    return Detail::EnumName(Detail::EnumEntries<E>(), std::int64_t(value));
}
/// The value named by a text, exactly, or by a number; none when there is no such name.
template <class E>
std::optional<E> EnumFrom(std::string_view text) {
    auto value = Detail::EnumValue(Detail::EnumEntries<E>(), text);
    return value ? std::optional(E(*value)) : std::nullopt;
}

// A full specialisation goes before the partial one for integral types, which would also match
// bool.
template <>
struct JsonForm<bool> {
    static void Read(const JsonValue& json, bool& value) { value = Detail::ReadBool(json); }
    static JsonValue Write(bool value) { return value; }
};
template <class T>
struct JsonForm<T, std::enable_if_t<std::is_integral_v<T>>> {
    static void Read(const JsonValue& json, T& value) {
        // The lower end travels as signed and the upper as unsigned, so that the pair can describe
        // int64 as well as uint64.
        value = T(Detail::ReadWhole(json, std::int64_t(std::numeric_limits<T>::min()),
                                    std::uint64_t(std::numeric_limits<T>::max())));
    }
    static JsonValue Write(T value) { return value; }
};
template <>
struct JsonForm<float> {
    static void Read(const JsonValue& json, float& value) { value = float(Detail::ReadNumber(json)); }
    static JsonValue Write(float value) { return Detail::WriteFloat(value); }
};
template <>
struct JsonForm<double> {
    static void Read(const JsonValue& json, double& value) { value = Detail::ReadNumber(json); }
    static JsonValue Write(double value) { return value; }
};
template <>
struct JsonForm<std::string> {
    static void Read(const JsonValue& json, std::string& value) { value = Detail::ReadText(json); }
    static JsonValue Write(const std::string& value) { return JsonValue(boost::json::string(value)); }
};
template <>
struct JsonForm<JsonValue> {
    // Keeps a part of the tree as it is; unknown keys inside it aren't looked for, even in strict
    // reading.
    static void Read(const JsonValue& json, JsonValue& value) { value = json; }
    static JsonValue Write(const JsonValue& value) { return value; }
};
template <class T>
struct JsonForm<T, std::enable_if_t<std::is_enum_v<T>>> {
    static void Read(const JsonValue& json, T& value) {
        if (json.is_string()) {
            std::string text = Detail::ReadText(json);
            auto named = EnumFrom<T>(text);
            if (!named) throw JsonError("There is no " + TypeName<T>() + " '" + text + "'");
            value = *named;
        } else {
            // Going through the underlying type checks the range: 300 is refused for an
            // enumeration stored in a uint8. Whether the number has a name isn't asked.
            std::underlying_type_t<T> number{};
            ReadJson(json, number);
            value = T(number);
        }
    }
    static JsonValue Write(T value) { return WriteJson(EnumName(value)); }
};
template <class T>
struct JsonForm<std::optional<T>> {
    static void Read(const JsonValue& json, std::optional<T>& value) {
        // The old value goes first, so an object is read into a fresh T, and absent fields take
        // the defaults of T instead of what stood there before.
        value.reset();
        if (!json.is_null()) ReadJson(json, value.emplace());
    }
    static JsonValue Write(const std::optional<T>& value) { return value ? WriteJson(*value) : JsonValue(); }
};
template <class T>
struct JsonForm<std::unique_ptr<T>> {
    static void Read(const JsonValue& json, std::unique_ptr<T>& value) {
        value = json.is_null() ? nullptr : std::make_unique<T>();
        if (value) ReadJson(json, *value);
    }
    static JsonValue Write(const std::unique_ptr<T>& value) {
        return value ? WriteJson(*value) : JsonValue();
    }
};
template <class T>
struct JsonForm<std::shared_ptr<T>> {
    static void Read(const JsonValue& json, std::shared_ptr<T>& value) {
        // Makes a new object and leaves the old one to its other holders. Sharing isn't written
        // down: two pointers to one object are printed twice and read back as two objects.
        value = json.is_null() ? nullptr : std::make_shared<T>();
        if (value) ReadJson(json, *value);
    }
    static JsonValue Write(const std::shared_ptr<T>& value) {
        return value ? WriteJson(*value) : JsonValue();
    }
};
template <class T>
struct JsonForm<std::vector<T>> {
    static void Read(const JsonValue& json, std::vector<T>& value) {
        value.clear();
        if (json.is_null()) return;
        for (const JsonValue& item : Detail::ReadArray(json)) {
            T element{};
            // The element is pushed only after it was read, so value.size() is its place, counted
            // from 0. A separate T also serves vector<bool>, which has no bool to point at.
            Detail::ReadElement(item, value.size(), &element, Detail::ReadErased<T>);
            value.push_back(std::move(element));
        }
    }
    static JsonValue Write(const std::vector<T>& value) {
        JsonArray array;
        array.reserve(value.size());
        for (const T& item : value) array.push_back(WriteJson(item));
        return array;
    }
};
template <class T, size_t N>
struct JsonForm<std::array<T, N>> {
    static void Read(const JsonValue& json, std::array<T, N>& value) {
        const JsonArray& array = Detail::ReadArray(json);
        // Checked before any element is touched. Null is refused as well, unlike for a vector,
        // because there is no empty state to give it.
        if (array.size() != N) throw JsonError("Expected " + std::to_string(N) + " values");
        for (size_t i = 0; i < N; ++i) ReadJson(array[i], value[i]);
    }
    static JsonValue Write(const std::array<T, N>& value) {
        JsonArray array;
        for (const T& item : value) array.push_back(WriteJson(item));
        return array;
    }
};
template <class T>
struct JsonForm<T, std::enable_if_t<Detail::Set<T> && !std::is_same_v<T, std::string>>> {
    static void Read(const JsonValue& json, T& value) {
        // The detour through a vector brings its rules along: null gives an empty set, and an
        // error names the place in the list. Equal items fall together afterwards.
        std::vector<typename T::key_type> items;
        ReadJson(json, items);
        value = T(items.begin(), items.end());
    }
    static JsonValue Write(const T& value) {
        return WriteJson(std::vector<typename T::key_type>(value.begin(), value.end()));
    }
};
/// Keys are texts, whole numbers or enumerations.
template <class T>
struct JsonForm<T, std::enable_if_t<Detail::Map<T>>> {
    using Key = typename T::key_type;
    static void Read(const JsonValue& json, T& value) {
        value.clear();
        if (json.is_null()) return;
        for (const auto& [name, item] : Detail::ReadObject(json))
            Detail::WithKey(name, [&] {
                // A key in JSON is a text, so it is wrapped as a text value and read by the form
                // of its type: "12" becomes 12 through ReadWhole, and a name becomes its
                // enumerator.
                Key key{};
                ReadJson(JsonValue(name), key);
                ReadJson(item, value[key]);
            });
    }
    static JsonValue Write(const T& value) {
        JsonObject object;
        for (const auto& [key, item] : value) {
            // Reading must be able to turn each text back into its key, hence digits for whole
            // numbers and names for enumerations. The members follow the map's own order of
            // walking.
            if constexpr (std::is_integral_v<Key>)
                object[std::to_string(key)] = WriteJson(item);
            else if constexpr (std::is_enum_v<Key>)
                object[EnumName(key)] = WriteJson(item);
            else
                object[key] = WriteJson(item);
        }
        return object;
    }
};
template <class T>
struct JsonForm<T, std::enable_if_t<boost::describe::has_describe_members<T>::value>> {
    // Reads into the value as it stands, so a field without a key keeps what it held, in nested
    // records too. The table is a temporary that lives until ReadRecord returns.
    static void Read(const JsonValue& json, T& value) {
        Detail::ReadRecord(json, Detail::FieldsOf(value, Detail::Fields<T>()));
    }
    static JsonValue Write(const T& value) {
        return Detail::WriteRecord(Detail::FieldsOf(value, Detail::Fields<T>()));
    }
};

} // namespace Tallow
