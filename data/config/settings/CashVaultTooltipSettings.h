#pragma once
#include "platform/core/Json.h"

namespace Tallow {

/// The counter rises by so much at each step.
struct CashVaultTooltipSettings {
    int Count = 0;
    float Delay = 0;
};
BOOST_DESCRIBE_STRUCT(CashVaultTooltipSettings, (), (Count, Delay))

} // namespace Tallow
