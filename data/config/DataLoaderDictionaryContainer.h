#pragma once
#include "data/config/DataHolder.h"
#include "framework/helpers/BaseDictionaryContainer.h"

namespace Tallow {

/// A table of the configuration, as it was at the last `Init`; empty when there is none of its kind.
template <class T, class P>
class DataLoaderDictionaryContainer : public BaseDictionaryContainer<T, P> {
public:
    void Init() override {
        auto table = DataHolder::Instance().TryGetData<OrderedMap<T, P>>();
        this->container = table ? *table : OrderedMap<T, P>();
    }
};

} // namespace Tallow
