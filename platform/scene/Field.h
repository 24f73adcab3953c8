#pragma once
#include "platform/core/Vectors.h"

#include <functional>
#include <string_view>
#include <typeinfo>

namespace Tallow {

class Component;
template <class T>
class Handle;
template <class T>
class TemplateOf;

/// Whether a value refers to an object, a component or a template.
template <class T>
inline constexpr bool IsReference = false;
template <class T>
inline constexpr bool IsReference<Handle<T>> = true;
template <class T>
inline constexpr bool IsReference<TemplateOf<T>> = true;

/// Marks a reference that a template may leave out: `Field<Handle<Image>> Icon{this, "Icon", Optional};`
inline constexpr struct OptionalReference {
} Optional;

/// One value of a component that templates set by its name. Use `Field`.
class FieldBase {
public:
    FieldBase(const FieldBase&) = delete;
    FieldBase& operator=(const FieldBase&) = delete;

    const char* Name() const { return _name; }
    const std::type_info& Type() const { return _kind.Type; }
    void Read(const JsonValue& json) { _kind.Read(*this, json); }
    /// Gives a function that brings the present value back.
    std::function<void()> Keep() { return _kind.Keep(*this); }
    /// A reference that is not `Optional` and refers to nothing.
    bool IsMissing() const { return !_isOptional && _kind.IsNone(*this); }

protected:
    /// What all fields of one type share.
    struct Kind {
        const std::type_info& Type;
        void (*Read)(FieldBase&, const JsonValue&);
        std::function<void()> (*Keep)(FieldBase&);
        bool (*IsNone)(const FieldBase&);
    };
    FieldBase(Component* owner, const char* name, const Kind& kind);
    ~FieldBase() = default;

    bool _isOptional = false;

private:
    friend class Component;
    const char* _name;
    const Kind& _kind;
    FieldBase* _next;
};

/// A member of a component that templates set by its name, and that code uses like the value itself:
///
///     Field<float> Speed{this, "Speed", 2.f};
///     Field<Handle<SpriteRenderer>> Icon{this, "Icon"};
///     ...
///     Icon->SetAlpha(Speed * Clock::DeltaTime());
///
/// It takes whatever `JsonForm` can read: numbers, texts, vectors, described enumerations and records, lists
/// and maps of these, handles to objects and components (written as a path), `TemplateOf<T>`. A new kind of
/// value, a sprite or a curve, becomes known with a `JsonForm` beside its class. A template must set every
/// reference that is not `Optional`.
template <class T>
class Field : public FieldBase {
public:
    Field(Component* owner, const char* name, T value = {})
        : FieldBase(owner, name, OfType), Value(std::move(value)) {}
    Field(Component* owner, const char* name, OptionalReference) : Field(owner, name) { _isOptional = true; }

    Field& operator=(T value) {
        Value = std::move(value);
        return *this;
    }
    operator const T&() const { return Value; }
    const T& operator*() const { return Value; }
    T& operator*() { return Value; }
    /// Through a handle or pointer to what it points to, else to the value itself.
    auto operator->() const {
        if constexpr (requires { Value.operator->(); })
            return Value.operator->();
        else
            return &Value;
    }
    explicit operator bool() const
        requires(!std::is_arithmetic_v<T> && std::is_constructible_v<bool, const T&>)
    {
        return static_cast<bool>(Value);
    }

    T Value;

private:
    static constexpr Kind OfType{
        typeid(T),
        [](FieldBase& field, const JsonValue& json) { ReadJson(json, static_cast<Field&>(field).Value); },
        [](FieldBase& field) -> std::function<void()> {
            return [&value = static_cast<Field&>(field).Value, before = static_cast<Field&>(field).Value] {
                value = before;
            };
        },
        [](const FieldBase& field) {
            if constexpr (IsReference<T>) return !static_cast<const Field&>(field).Value;
            return false;
        }};
};

} // namespace Tallow
