#pragma once
#include "framework/container/Container.h"

/// The savings box and the coupon book.
namespace Tallow {

/// Their rules, which outlive the scenes.
void BuildSavings(Container& container);
void BuildTownSavings(Container& container);

} // namespace Tallow
