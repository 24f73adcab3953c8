/*
 * Keeps its pairs in a vector and finds a key by its place there. PlaceOf does the searching and
 * returns size() for a missing key, which the other methods test for. The hash index in _places is
 * either empty or complete: the first search among more than 12 entries builds it, operator[]
 * extends it, and erase and clear empty it. Adding and erasing can move the entries, so pointers,
 * references and iterators to them shouldn't be kept across a change.
 */
#pragma once
#include "platform/core/Exception.h"

#include <algorithm>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Tallow {

/// A map that is walked in the order in which its keys came. Large ones are searched by hash.
template <class Key, class Value>
class OrderedMap {
public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<Key, Value>;
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        // A key given twice keeps its first place and takes the last value.
        for (const value_type& entry : entries) (*this)[entry.first] = entry.second;
    }

    iterator begin() { return _entries.begin(); }
    iterator end() { return _entries.end(); }
    const_iterator begin() const { return _entries.begin(); }
    const_iterator end() const { return _entries.end(); }
    size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    void clear() {
        _entries.clear();
        _places.clear();
    }

    iterator find(const Key& key) { return begin() + std::ptrdiff_t(PlaceOf(key)); }
    const_iterator find(const Key& key) const { return begin() + std::ptrdiff_t(PlaceOf(key)); }
    bool contains(const Key& key) const { return PlaceOf(key) != size(); }
    /// The value of a key, or none.
    Value* TryGet(const Key& key) {
        size_t place = PlaceOf(key);
        return place == size() ? nullptr : &_entries[place].second;
    }
    const Value* TryGet(const Key& key) const { return const_cast<OrderedMap*>(this)->TryGet(key); }
    Value ValueOr(const Key& key, Value other) const {
        const Value* value = TryGet(key);
        return value ? *value : other;
    }

    Value& operator[](const Key& key) {
        if (Value* value = TryGet(key)) return *value;
        // The new entry will stand at the present size. An empty index is left empty, because a
        // single key in it would make PlaceOf take it for a complete one.
        if (!_places.empty()) _places[key] = size();
        return _entries.emplace_back(key, Value()).second;
    }
    const Value& at(const Key& key) const {
        if (const Value* value = TryGet(key)) return *value;
        throw NotFoundError("The key is not in the map");
    }
    /// Adds a pair unless the key is there; tells whether it did.
    bool TryAdd(const Key& key, Value value) {
        if (contains(key)) return false;
        (*this)[key] = std::move(value);
        return true;
    }
    bool erase(const Key& key) {
        size_t place = PlaceOf(key);
        if (place == size()) return false;
        _entries.erase(_entries.begin() + std::ptrdiff_t(place));
        // The entries behind the erased one have moved down by one, so their places in the index
        // no longer fit.
        _places.clear();
        return true;
    }
    // Order counts: the same pairs added in another order make an unequal map.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a._entries == b._entries; }

private:
    static constexpr size_t SearchedInARow = 12;

    size_t PlaceOf(const Key& key) const {
        if (size() <= SearchedInARow) {
            size_t place = 0;
            while (place < size() && !(_entries[place].first == key)) ++place;
            return place;
        }
        if (_places.empty())
            for (size_t i = 0; i < size(); ++i) _places[_entries[i].first] = i;
        auto found = _places.find(key);
        return found == _places.end() ? size() : found->second;
    }

    std::vector<value_type> _entries;
    mutable std::unordered_map<Key, size_t> _places; // filled at the first search of a large map
};

} // namespace Tallow
