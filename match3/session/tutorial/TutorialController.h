#pragma once
#include "engine/model/Index2D.h"
#include "platform/core/Delegate.h"

#include <vector>

namespace Tallow {

/// Where the player may touch while a tutorial's step is shown.
class TutorialController {
public:
    bool IsActiveIndex(QuillEngine::Index2D) const { return true; }
    std::vector<QuillEngine::Index2D> GetActiveIndexes() const { return {}; }

    /// A bonus was applied, or a stove has fired.
    Event<> OnUsedBonus;
};

} // namespace Tallow
