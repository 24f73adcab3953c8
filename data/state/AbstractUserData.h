#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"

#include <typeinfo>

namespace Tallow {

/// A section of the player's saved state. Each change marks it for saving and is announced; once marked, a
/// section is written by every later save. Derive from `UserData`.
class AbstractUserData : public Trackable {
public:
    virtual ~AbstractUserData() = default;

    Event<const std::type_info&> DataChanged;

    virtual std::string ToJson() const = 0;
    /// Takes over what the text has; all else stays as it is. A text that is no JSON is a `JsonError`.
    virtual void FromJson(std::string_view data) = 0;
    /// As for a new player. `oblivion`: the account is being deleted, and nothing of the player may stay.
    virtual void Clear(bool oblivion) = 0;
    /// Takes over the stored fields of a section of the same class.
    virtual void Adopt(const AbstractUserData& other) = 0;
    /// The clock may have been ahead, and then put right: what has happened did so by now, and what waits for
    /// a date waits no longer than if it began now.
    virtual void KeepInReach() {}

    void Invalidate() {
        _needSave = true;
        DataChanged.Raise(typeid(*this));
    }
    bool NeedSave() const { return _needSave; }
    void MarkAsSaved() { _needSave = true; }

private:
    bool _needSave = false;
};

namespace Detail {
template <class Value>
inline constexpr bool IsVector = false;
template <class Item>
inline constexpr bool IsVector<std::vector<Item>> = true;
} // namespace Detail

/// A section T whose stored fields are described, with `BOOST_DESCRIBE_CLASS` inside the class.
template <class T>
class UserData : public AbstractUserData {
public:
    std::string ToJson() const override { return Tallow::ToJson(Self()); }

    void FromJson(std::string_view data) override {
        JsonValue json = data.empty() ? JsonValue(JsonObject()) : ParseJson(data);
        DropNulls(json);
        ReadJson(json, Self());
        if (LacksList(json)) Invalidate();
    }
    void Adopt(const AbstractUserData& other) override { TakeFields(dynamic_cast<const T&>(other)); }
    void Clear(bool) override {
        Reset();
        Invalidate();
    }

protected:
    /// All stored fields as in a new section.
    void Reset() { TakeFields(T()); }

    /// Changes a stored field and marks the section.
    template <class Field, class Value>
    void Store(Field& field, const Value& value) {
        field = Field(value);
        Invalidate();
    }
    /// Lowers a stored number that is above the highest it can be.
    void Limit(int& field, int highest) {
        if (field > highest) Store(field, highest);
    }
    /// A flag is stored as a number, and set only when that is 1.
    template <class Value, class Field>
    static Value Load(const Field& field) {
        if constexpr (std::is_same_v<Value, bool>)
            return field == Field(1);
        else
            return Value(field);
    }

private:
    T& Self() { return static_cast<T&>(*this); }
    const T& Self() const { return static_cast<const T&>(*this); }

    void TakeFields(const T& other) {
        boost::mp11::mp_for_each<Detail::Fields<T>>(
            [&](auto field) { Self().*field.pointer = other.*field.pointer; });
    }
    static void DropNulls(JsonValue& json) {
        if (!json.is_object()) return;
        JsonObject kept;
        for (const auto& [key, value] : json.get_object())
            if (!value.is_null()) kept[key] = value;
        json = std::move(kept);
    }
    /// A list or map that the text has not got was stored by an older version, or never.
    static bool LacksList(const JsonValue& json) {
        bool lacks = false;
        boost::mp11::mp_for_each<Detail::Fields<T>>([&](auto field) {
            using Value = std::remove_reference_t<decltype(std::declval<T&>().*field.pointer)>;
            if constexpr (Detail::Map<Value> || Detail::IsVector<Value>)
                lacks |= !json.get_object().contains(field.name);
        });
        return lacks;
    }
};

/// The reading and writing of one stored field, as `Gold()` and `SetGold(value)`.
#define USER_PROPERTY(Type, Name, field)                                                                     \
    Type Name() const { return Load<Type>(field); }                                                          \
    void Set##Name(const Type& value) { Store(field, value); }

} // namespace Tallow
