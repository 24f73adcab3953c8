#pragma once
#include "tests/kills/Life.h"

namespace Tallow {

/// What a player does when his battery dies: from the town's first sight on, with its story to come.
struct Deed {
    const char* Name;
    int Level;
    void (*Do)(Mortal&);
    /// What makes it possible.
    void (*Prepare)(UserDataContainer&) = [](UserDataContainer&) {};
};

std::span<const Deed> AllDeeds();

} // namespace Tallow
