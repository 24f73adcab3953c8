#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// Bank, offers and discount, for the whole run.
void BuildEconomy(Container& container);
/// Their parcel and level events, after the story's.
void BuildTownEconomy(Container& container);

} // namespace Tallow
