#pragma once
#include <exception>

namespace Tallow {

/// The first screen can't be shown: one of the game's own files is missing or damaged.
struct StartFailedEvent {
    std::exception_ptr Error;
};

} // namespace Tallow
