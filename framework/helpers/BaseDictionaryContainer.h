#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// Values by key; `Init` comes before the first question.
template <class T, class P>
class IDataContainer {
public:
    virtual ~IDataContainer() = default;
    virtual void Init() = 0;
    virtual bool Contains(const T& key) const = 0;
    virtual const P& Get(const T& key) const = 0;
};

/// A store by key that deriving services fill.
template <class T, class P>
class BaseDictionaryContainer : public IDataContainer<T, P> {
public:
    void Init() override { container.clear(); }
    bool Contains(const T& key) const final { return container.contains(key); }
    /// An unknown key is an error.
    const P& Get(const T& key) const override {
        if (const P* value = container.TryGet(key)) return *value;
        throw NotFoundError("Key: " + TextOf(key));
    }

protected:
    OrderedMap<T, P> container;

private:
    static std::string TextOf(const T& key) {
        if constexpr (std::is_enum_v<T>)
            return EnumName(key);
        else
            return Format("{0}", key);
    }
};

/// The same for anyone to fill.
template <class T, class P>
class BaseAddableDictionaryDataContainer : public BaseDictionaryContainer<T, P> {
public:
    /// A key that is there already is an error.
    virtual void Add(const T& key, P value) {
        if (!this->container.TryAdd(key, std::move(value))) throw ArgumentError("key");
    }
};

} // namespace Tallow
