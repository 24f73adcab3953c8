#pragma once
#include <string>
#include <utility>

/// Seven text buffers that lines are built in, shared by all threads without a lock.
/// Who comes while all are out waits until one is back.
namespace Tallow::QLog::FixedStringBuilderPool {

/// A free buffer and the number of its slot.
std::pair<std::string*, int> Get();
void Return(int slot, std::string* builder);

} // namespace Tallow::QLog::FixedStringBuilderPool
