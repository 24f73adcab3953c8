/*
 * Gives a section whose data is one map its adding, removing, clearing and listing; the derived
 * `T` holds that map as `container`, and calls that change nothing don't invalidate the section.
 */
#pragma once
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// What the player may use without paying until he wins a level.
template <class T, class Value>
class BaseFreeContentData : public UserData<T> {
public:
    bool Contains(int key) const { return Map().contains(key); }
    void Add(int key, const Value& value) {
        // A key already there keeps its first value.
        if (Map().TryAdd(key, value)) this->Invalidate();
    }
    void Remove(int key) {
        if (Map().erase(key)) this->Invalidate();
    }
    void Clear(bool = false) override {
        if (Map().empty()) return;
        Map().clear();
        this->Invalidate();
    }
    std::vector<Value> Container() const {
        std::vector<Value> values;
        for (const auto& [key, value] : Map()) values.push_back(value);
        return values;
    }

private:
    // `T` has to be the derived class itself, with `container` accessible from here.
    auto& Map() { return static_cast<T*>(this)->container; }
    const auto& Map() const { return static_cast<const T*>(this)->container; }
};

} // namespace Tallow
