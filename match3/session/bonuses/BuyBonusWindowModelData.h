#pragma once
#include "engine/model/Enumerations.h"
#include "platform/core/Delegate.h"

namespace Tallow {

/// What both windows that sell a bonus are opened with.
struct BuyBonusWindowModelData {
    QuillEngine::BonusType BonusType{};
    Delegate<void()> OnBuy;
};

} // namespace Tallow
