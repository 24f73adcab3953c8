#pragma once
#include <functional>
#include <memory>
#include <mutex>
#include <utility>

namespace Tallow {

/// One run of the game, from its start to its end. The program has one, a test many: so whatever a static
/// knows of the player or his data folder is forgotten here, and the next run begins from the disk.
namespace GameRun {

/// Called once, when this run ends; the last one first.
void AtEnd(std::function<void()> forget);
void End();

} // namespace GameRun

/// The one object of its kind in a run of the game, made at its first use. Any thread may ask for it.
///
///     static PerRun<Cache> cache;
///     cache.Get([] { return new Cache; })->Add(entry);
template <class T>
class PerRun {
public:
    template <class Make>
    const std::shared_ptr<T>& Get(Make make) {
        std::lock_guard lock(_lock);
        if (!_object) {
            _object = new std::shared_ptr<T>(make());
            GameRun::AtEnd([this] { delete Take(); });
        }
        return *_object;
    }

private:
    std::shared_ptr<T>* Take() {
        std::lock_guard lock(_lock);
        return std::exchange(_object, nullptr);
    }

    std::mutex _lock;
    std::shared_ptr<T>* _object = nullptr; // outlives the end of the process, when others may still ask
};

} // namespace Tallow
