#pragma once
#include <memory>
#include <string>

/// Buffers to build texts in, for any thread. Each comes empty, with room for a thousand characters.
namespace Tallow::StringBuilderPool {

std::unique_ptr<std::string> Get();
void Return(std::unique_ptr<std::string> builder);

} // namespace Tallow::StringBuilderPool
