#pragma once
#include "engine/model/Index2D.h"
#include "platform/core/Delegate.h"

#include <memory>
#include <vector>

namespace Tallow {

struct TutorialStep;

/// Decides which lesson a level gives and when, one at a time, and tells the board where the player may touch
/// meanwhile.
class TutorialController {
public:
    /// The lessons whose levels also open the padlocks of these two.
    static constexpr int HammerId = 49, SledgehammerId = 50;

    TutorialController();
    ~TutorialController();

    /// Picks the level's lesson, unless the player has finished it.
    void Init();
    /// Begins that lesson, and watches out for the player's first special chips.
    void StartTutorial();
    void Dispose();

    /// A step restricts the board.
    bool IsTutorialActive() const;
    bool IsActiveIndex(QuillEngine::Index2D index) const;
    /// The cells of the picked lesson's first step: boosters keep off them.
    std::vector<QuillEngine::Index2D> GetActiveIndexes() const;
    /// The step that waits for the player; none between two steps.
    const TutorialStep* ShownStep() const;
    int CurrentStepId() const;

    /// A bonus was chosen, and its cells are lit.
    Event<> OnBonusHighlight;
    /// A bonus was applied, or a stove has fired.
    Event<> OnUsedBonus;

private:
    class Teacher; // from `Init` on: the board knows this controller before the rest of the level is there
    std::unique_ptr<Teacher> _teacher;
};

} // namespace Tallow
