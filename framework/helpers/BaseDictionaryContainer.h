#pragma once
#include "platform/core/Json.h"

namespace Tallow {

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

} // namespace Tallow
