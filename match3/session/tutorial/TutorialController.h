#pragma once
#include "engine/model/Index2D.h"
#include "platform/core/Delegate.h"

#include <vector>

namespace Tallow {

/// Where the player may touch while a tutorial's step is shown.
class TutorialController {
public:
    /// The lessons whose levels also open the padlocks of these two.
    static constexpr int HammerId = 49, SledgehammerId = 50;

    bool IsTutorialActive() const { return false; }
    bool IsActiveIndex(QuillEngine::Index2D) const { return true; }
    std::vector<QuillEngine::Index2D> GetActiveIndexes() const { return {}; }

    /// A bonus was chosen, and its cells are lit.
    Event<> OnBonusHighlight;
    /// A bonus was applied, or a stove has fired.
    Event<> OnUsedBonus;
};

} // namespace Tallow
