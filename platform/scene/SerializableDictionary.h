#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// A table that authors fill, for look-up at run time: `{ "Forest": ..., "Lake": ... }`. Its owner calls
/// `Init` once, before the first look-up.
template <class Key, class Value>
class SerializableDictionary {
public:
    using Pair = std::pair<Key, Value>;

    SerializableDictionary() = default;
    explicit SerializableDictionary(std::vector<Pair> datas) : datas(std::move(datas)) {}

    /// A key that stands twice is an error; what stands before it can be looked up.
    void Init() {
        _dictionary.clear();
        for (const auto& [key, value] : datas)
            if (!_dictionary.TryAdd(key, value))
                throw ArgumentError("The key '" + TextOf(key) + "' stands twice");
    }
    /// The value of a key; a missing one is reported and reads as empty.
    Value Get(const Key& key) const {
        if (const Value* value = _dictionary.TryGet(key)) return *value;
        ReportError(std::make_exception_ptr(NotFoundError(Format("Key '{0}' not found!", TextOf(key)))),
                    "SerializableDictionary");
        return {};
    }
    Value operator[](const Key& key) const { return Get(key); }
    bool ContainsKey(const Key& key) const { return _dictionary.contains(key); }
    const OrderedMap<Key, Value>& Dictionary() const { return _dictionary; }

    /// As the authors wrote them, before `Init` too.
    std::vector<Key> Keys() const {
        std::vector<Key> keys;
        for (const Pair& pair : datas) keys.push_back(pair.first);
        return keys;
    }
    std::vector<Value> Values() const {
        std::vector<Value> values;
        for (const Pair& pair : datas) values.push_back(pair.second);
        return values;
    }

private:
    friend struct JsonForm<SerializableDictionary>;
    static std::string TextOf(const Key& key) {
        JsonValue text = WriteJson(key);
        return text.is_string() ? std::string(text.get_string()) : PrintJson(text);
    }
    std::vector<Pair> datas;
    OrderedMap<Key, Value> _dictionary;
};

template <class Key, class Value>
struct JsonForm<SerializableDictionary<Key, Value>> {
    static void Read(const JsonValue& json, SerializableDictionary<Key, Value>& value) {
        OrderedMap<Key, Value> map;
        ReadJson(json, map);
        value = SerializableDictionary<Key, Value>({map.begin(), map.end()});
    }
};

} // namespace Tallow
