#pragma once

namespace Tallow {

/// Around the show of an amulet that the player has activated.
struct AmuletActivatingEvent {};
struct AmuletActivationEndEvent {};

} // namespace Tallow
