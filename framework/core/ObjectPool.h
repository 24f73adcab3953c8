#pragma once
#include <deque>
#include <functional>
#include <memory>

namespace Tallow {

/// Keeps objects that are costly to make for their next use, the longest idle first. Not for several threads.
template <class T>
class ObjectPool {
public:
    explicit ObjectPool(std::function<std::unique_ptr<T>()> factory, int capacity = 0)
        : _factory(std::move(factory)) {
        for (int i = 0; i < capacity; ++i) _queue.push_back(_factory());
    }

    std::unique_ptr<T> TakeOne() {
        if (_queue.empty()) return _factory();
        auto oldest = std::move(_queue.front());
        _queue.pop_front();
        return oldest;
    }
    void Return(std::unique_ptr<T> object) { _queue.push_back(std::move(object)); }

private:
    std::function<std::unique_ptr<T>()> _factory;
    std::deque<std::unique_ptr<T>> _queue;
};

} // namespace Tallow
