#pragma once
#include "match3/works/IFieldWork.h"
#include "platform/motion/Tween.h"

namespace Tallow {

/// Two chips, or a chip and an empty place, swap. The board counts them as swapped from the start.
class SwitchSlotsWork : public BaseFieldWork {
public:
    SwitchSlotsWork(IGameWorkedGameFieldView& field,
                    QuillEngine::Shared<QuillEngine::SwitchSlotsCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;
    bool IsDone() const override { return !_first.IsAlive() && !_second.IsAlive(); }

private:
    void ShowEffects() const;
    Tween Move(ISlotView& slot, ISlotView* other, Index2D to, bool isMain);

    QuillEngine::Shared<QuillEngine::SwitchSlotsCommand> _command;
    Tween _first, _second;
};

/// A chip bumps into the fence that stops the player's swipe.
class FenceSlotsWork : public BaseFieldWork {
public:
    FenceSlotsWork(IGameWorkedGameFieldView& field,
                   QuillEngine::Shared<QuillEngine::FenceSlotsCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;
    bool IsDone() const override { return !_bump.IsAlive(); }

private:
    QuillEngine::Shared<QuillEngine::FenceSlotsCommand> _command;
    Tween _bump;
};

} // namespace Tallow
