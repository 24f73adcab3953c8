/*
 * Lends out seven reusable strings by swapping pointers in atomic slots: Get empties a slot, and
 * Return cleans the string and puts it back. Each Get must be matched by a Return with the same
 * slot number, or that slot stays empty and the others carry the load.
 */
#include "platform/core/QLog/FixedStringBuilderPool.h"
#include <array>
#include <atomic>
#include <cstdint>
#include <thread>

namespace Tallow::QLog::FixedStringBuilderPool {
namespace {

constexpr size_t InitialCapacity = 500;
constexpr size_t LargestCapacity = 5000;

using Slots = std::array<std::atomic<std::string*>, 7>;

std::string* NewBuilder() {
    auto* builder = new std::string;
    builder->reserve(InitialCapacity);
    return builder;
}

Slots& Builders() {
    // Never destroyed: threads may log until the process ends.
    static Slots& slots = *[] {
        auto* made = new Slots;
        for (auto& slot : *made) slot = NewBuilder();
        return made;
    }();
    return slots;
}

// The first increment wraps to 0, so the search begins at slot 0.
std::atomic<uint32_t> _index{UINT32_MAX};

} // namespace

std::pair<std::string*, int> Get() {
    auto& builders = Builders();
    for (int tries = 1;; ++tries) {
        uint32_t slot = (_index.fetch_add(1) + 1) % builders.size();
        // The exchange lets just one of several threads have the buffer; the others see null and
        // try the next slot.
        if (auto* builder = builders[slot].exchange(nullptr)) return {builder, static_cast<int>(slot)};
        if (tries % builders.size() == 0) std::this_thread::yield();
    }
}

void Return(int slot, std::string* builder) {
    builder->clear();
    // One huge line must not keep its memory for good. The string object stays the same and only
    // its storage is replaced.
    if (builder->capacity() > LargestCapacity) {
        std::string smaller;
        smaller.reserve(LargestCapacity);
        builder->swap(smaller);
    }
    // Comes last: from here on another thread may take the buffer.
    Builders().at(slot) = builder;
}

} // namespace Tallow::QLog::FixedStringBuilderPool
