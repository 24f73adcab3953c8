#pragma once
#include "match3/session/hud/BonusesProvider.h"
#include "match3/session/tutorial/TutorialController.h"
#include "match3/works/removals/BaseDestroyWork.h"

namespace Tallow {

class Skeleton;

/// The base of the works that show a bonus being used. The engine has filed a command for each place that the
/// bonus reaches; those play as children, and the work is done when they are, too.
class BaseBonusWork : public BaseDestroyWork {
public:
    void Start() final;
    bool IsDone() const override { return _isDone && _works.empty(); }
    void Process() override;
    /// The time spent watching doesn't count towards a hint.
    void Close() override { _gameField.OnUserAction(); }

protected:
    using BaseDestroyWork::BaseDestroyWork;
    using Waypoints = std::vector<QuillEngine::TriggerByIndex>;

    /// Sets the bonus going.
    virtual void Init() = 0;
    /// Some children have ended.
    virtual void OnWorkClosed() {}

    /// False when there is no command under that trigger.
    bool StartTriggered(const QuillEngine::TriggerByIndex& waypoint);
    /// A copy of `Match3/Bonuses/NAME` on that cell; a mirrored one looks the other way.
    SceneObject& CreateFigure(const std::string& name, Index2D index, bool isMirrored = false);

private:
    /// Lifts the locks of the aiming. From then on only what is still being played holds the board.
    Task<> SetBonusActive();

    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    std::vector<std::shared_ptr<IFieldWork>> _works;
};

} // namespace Tallow
