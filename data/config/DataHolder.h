#pragma once
#include "platform/core/Json.h"

#include <typeindex>

namespace Tallow {

/// The registry of the game's static configuration: one record a type, all of them read from the packs at
/// first use and again after a download. Whoever holds a record keeps it as it was.
class DataHolder {
public:
    static DataHolder& Instance();

    /// The record of that type. Each pack has one, also when its file is missing; none for other types.
    template <class T>
    std::shared_ptr<const T> TryGetData() const {
        auto found = Find<T>();
        if (!found) FailAsUnknown(typeid(T));
        return found;
    }
    /// One of the records of a type that is kept by key.
    template <class T, class Key>
    std::shared_ptr<const T> TryGetData(Key key) const {
        auto table = Find<Keyed<T, Key>>();
        auto* found = table ? table->TryGet(key) : nullptr;
        if (!found) FailAsUnknown(EnumName(key));
        return found ? *found : nullptr;
    }

    template <class T>
    void SetData(T data) {
        _data[typeid(T)] = std::make_shared<const T>(std::move(data));
    }
    template <class T, class Key>
    void SetData(T data, Key key) {
        auto old = Find<Keyed<T, Key>>();
        Keyed<T, Key> table = old ? *old : Keyed<T, Key>();
        table[key] = std::make_shared<const T>(std::move(data));
        SetData(std::move(table));
    }

    /// Reads everything anew, or only what a file like "common/payments.json" belongs to. A pack that can't
    /// be read ends nothing: its record has its defaults.
    void LoadConfigs(std::string_view file = "");

private:
    template <class T, class Key>
    using Keyed = OrderedMap<Key, std::shared_ptr<const T>>;

    DataHolder() { LoadConfigs(); }
    template <class T>
    std::shared_ptr<const T> Find() const {
        auto* found = _data.TryGet(typeid(T));
        return found ? std::static_pointer_cast<const T>(*found) : nullptr;
    }
    static void FailAsUnknown(const std::type_info& type);
    static void FailAsUnknown(const std::string& key);

    OrderedMap<std::type_index, std::shared_ptr<const void>> _data;
};

} // namespace Tallow
