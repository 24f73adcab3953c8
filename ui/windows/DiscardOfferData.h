#pragma once
#include "platform/core/Delegate.h"

namespace Tallow {

/// Asks whether an offer is really to be given up.
struct DiscardOfferWindowModelData {
    Delegate<void()> DiscardCallback;
};

} // namespace Tallow
