#pragma once
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// Two chips, or a chip and an empty place, swap. The board counts them as swapped from the start.
class SwitchSlotsWork : public BaseFieldWork {
public:
    SwitchSlotsWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::SwitchSlotsCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;
    bool IsDone() const override { return _moving == 0; }

private:
    void ShowEffects() const;
    void Move(ISlotView& slot, ISlotView* other, Index2D to, bool isMain);

    QuillEngine::Shared<QuillEngine::SwitchSlotsCommand> _command;
    int _moving = 0;
};

/// A chip bumps into the fence that stops the player's swipe.
class FenceSlotsWork : public BaseFieldWork {
public:
    FenceSlotsWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::FenceSlotsCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    QuillEngine::Shared<QuillEngine::FenceSlotsCommand> _command;
};

} // namespace Tallow
