#pragma once
#include "platform/core/Json.h"
#include "platform/core/OrderedMap.h"

#include <any>

namespace Tallow {

/// Data of any type by its key.
class SyncDictionary {
public:
    void Add(const std::string& key, std::any data) { _data[key] = std::move(data); }
    /// None for data of another type; a missing key is an error.
    template <class T>
    const T* Get(const std::string& key) const {
        return std::any_cast<T>(&_data.at(key));
    }

private:
    OrderedMap<std::string, std::any> _data;
};

/// A value with the name of its type. Who reads it says which one he wants; another one is an error.
struct CheckpointData {
    std::string Type;
    JsonValue Data;

    template <class T>
    T GetData() const {
        if (Type != TypeName<T>()) throw FormatError(Format("{0} is no {1}", Type, TypeName<T>()));
        T value{};
        ReadJson(Data, value);
        return value;
    }
};

} // namespace Tallow
