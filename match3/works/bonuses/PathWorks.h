#pragma once
#include "match3/session/hud/GoalsView.h"
#include "match3/works/bonuses/BaseBonusWork.h"
#include "platform/motion/Tween.h"

namespace Tallow {

/// A figure crosses the board, and each cell changes as it is reached. All stands still while a window is
/// open. The figure's template is named after the bonus.
class BaseDestroyByPathWork : public BaseBonusWork {
public:
    void Process() override;

protected:
    BaseDestroyByPathWork(IGameWorkedGameFieldView& field, QuillEngine::BonusType type, Waypoints waypoints);
    /// Lets the figure walk, so many seconds for each cell between the ends of its path.
    void InitSequence(float timePerCell);

    const QuillEngine::BonusType BonusType;
    const Waypoints _commandsByPath;

private:
    void SetPaused(bool isPaused);

    Tween _sequence;
    std::vector<Subscription> _windows;
    bool _paused = false;
};

/// The rooster flutters up a column.
class RoosterDestroyWork : public BaseDestroyByPathWork {
public:
    RoosterDestroyWork(IGameWorkedGameFieldView& field, const QuillEngine::RoosterDestroyCommand& command)
        : BaseDestroyByPathWork(field, QuillEngine::BonusType::Rooster, command.CommandsByPath) {}

private:
    void Init() override;
};

/// The tractor ploughs a row, and wheat grows behind it.
class TractorDestroyWork : public BaseDestroyByPathWork {
public:
    TractorDestroyWork(IGameWorkedGameFieldView& field, const QuillEngine::TractorDestroyCommand& command)
        : BaseDestroyByPathWork(field, QuillEngine::BonusType::Tractor, command.CommandsByPath) {}
    void Close() override;

private:
    void Init() override;
    void OnWorkClosed() override;

    Dependency<Tallow::GoalsView> GoalsView{this};
};

/// Stands on the template of a hammer: the seconds from the start of its clip to the blow.
class DelayComponent : public Component {
public:
    Field<float> Delay{this, "Delay"};
};

/// A hammer or sledgehammer strikes one cell, and all its waypoints give way at once.
class HammerDestroyWork : public BaseDestroyByPathWork {
public:
    HammerDestroyWork(IGameWorkedGameFieldView& field, const QuillEngine::HammerBonusCommand& command);
    void Close() override;

private:
    void Init() override { Run(Strike()); }
    void OnWorkClosed() override;
    Task<> Strike();
    Task<> PlayEffect(float delay, glm::vec3 position);

    Dependency<Tallow::GoalsView> GoalsView{this};
    Index2D _index;
};

} // namespace Tallow
