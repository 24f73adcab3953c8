/*
 * Lends out string buffers and takes them back for reuse, with one lock around the pool.
 */
#include "framework/core/StringBuilderPool.h"
#include "framework/core/ObjectPool.h"
#include <mutex>

namespace Tallow::StringBuilderPool {
namespace {

constexpr size_t Capacity = 1000;

std::unique_ptr<std::string> NewBuilder() {
    auto builder = std::make_unique<std::string>();
    builder->reserve(Capacity);
    return builder;
}

std::mutex buildersLock;
ObjectPool<std::string>& Builders() {
    static auto& builders = *new ObjectPool<std::string>(NewBuilder); // threads may use it to the very end
    return builders;
}

} // namespace

std::unique_ptr<std::string> Get() {
    std::lock_guard lock(buildersLock);
    return Builders().TakeOne();
}

void Return(std::unique_ptr<std::string> builder) {
    // Needs a buffer, not null. Clearing keeps the capacity, which is what makes reuse worthwhile.
    builder->clear();
    std::lock_guard lock(buildersLock);
    // A buffer that grew beyond Capacity is replaced by a new one, so one long text doesn't hold
    // its memory for good.
    Builders().Return(builder->capacity() > Capacity ? NewBuilder() : std::move(builder));
}

} // namespace Tallow::StringBuilderPool
