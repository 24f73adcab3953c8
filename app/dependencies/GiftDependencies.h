#pragma once
#include "framework/container/Container.h"

namespace Tallow {

/// The town's gifts: the owl, the chest, the question for stars and the letter after an update.
void BuildTownGifts(Container& container);

} // namespace Tallow
