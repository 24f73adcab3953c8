#pragma once
#include "platform/core/Vectors.h"

namespace Tallow {

struct AnyField;

/// A value that is seen, changed and walked without its type, as long as JSON knows it. It lies in its object
/// and is good for as long as that.
class AnyValue {
public:
    enum class Kind { Text, Int, Enumeration, Vector, Other, List, Record }; // all before List are one value

    template <class T>
    static AnyValue Of(T& value) {
        static constexpr Type type{KindOf<T>(), NameOf<T>, Read<T>, Write<T>, FieldsOf<T>};
        return AnyValue(&value, &type);
    }

    Kind GetKind() const { return _type->Kind; }
    /// "BuildingType", "List of CameraData"
    std::string GetTypeName() const { return _type->Name(); }
    JsonValue Get() const { return _type->Read(_value); }
    /// Fields that the JSON lacks stay as they are. Throws and changes nothing when it doesn't fit.
    void Set(const JsonValue& json) const { _type->Write(_value, json); }
    /// The described fields of a record, in their order.
    std::vector<AnyField> Fields() const;
    /// One of them. A missing one is an `ArgumentError`.
    AnyValue operator[](std::string_view name) const;

private:
    struct Type {
        AnyValue::Kind Kind;
        std::string (*Name)();
        JsonValue (*Read)(const void* value);
        void (*Write)(void* value, const JsonValue& json);
        std::vector<AnyField> (*Fields)(void* value);
    };
    AnyValue(void* value, const Type* type) : _value(value), _type(type) {}

    template <class T>
    static constexpr bool IsList = requires(T value) { value.push_back(value.front()); };

    template <class T>
    static constexpr Kind KindOf() {
        if (std::is_same_v<T, std::string>) return Kind::Text;
        if (std::is_same_v<T, int>) return Kind::Int;
        if (std::is_arithmetic_v<T>) return Kind::Other;
        if (std::is_enum_v<T>) return Kind::Enumeration;
        if (std::is_same_v<T, SerializedVector2> || std::is_same_v<T, SerializedVector3>) return Kind::Vector;
        return IsList<T> ? Kind::List : Kind::Record;
    }
    template <class T>
    static std::string NameOf() {
        if constexpr (KindOf<T>() == Kind::List)
            return "List of " + TypeName<typename T::value_type>();
        else
            return TypeName<T>();
    }
    template <class T>
    static JsonValue Read(const void* value) {
        return WriteJson(*static_cast<const T*>(value));
    }
    template <class T>
    static void Write(void* value, const JsonValue& json) {
        T changed = *static_cast<T*>(value);
        ReadJson(json, changed);
        *static_cast<T*>(value) = std::move(changed);
    }
    template <class T>
    static std::vector<AnyField> FieldsOf(void* value);

    void* _value;
    const Type* _type;
};

/// A field of a record, under the name in its description.
struct AnyField {
    std::string Name;
    AnyValue Value;
};

inline std::vector<AnyField> AnyValue::Fields() const { return _type->Fields(_value); }

inline AnyValue AnyValue::operator[](std::string_view name) const {
    for (const AnyField& field : Fields())
        if (field.Name == name) return field.Value;
    throw ArgumentError(Format("{0} has no field {1}", GetTypeName(), name));
}

template <class T>
std::vector<AnyField> AnyValue::FieldsOf(void* value) {
    std::vector<AnyField> fields;
    if constexpr (boost::describe::has_describe_members<T>::value)
        boost::mp11::mp_for_each<Detail::Fields<T>>(
            [&](auto field) { fields.push_back({field.name, Of(static_cast<T*>(value)->*field.pointer)}); });
    return fields;
}

} // namespace Tallow
