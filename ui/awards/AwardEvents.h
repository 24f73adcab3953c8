#pragma once

namespace Tallow {

/// An award begins to be handed over.
struct AwardGivingEvent {};
/// The player has it.
struct AwardGivenEvent {};

} // namespace Tallow
