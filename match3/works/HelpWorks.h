#pragma once
#include "match3/works/IFieldWork.h"

/// The hints. They last until the player does something.
namespace Tallow {

/// A swap that makes a match: the chip leans towards its partner, the others of the match shine.
class HelpWork : public BaseFieldWork {
public:
    HelpWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::HelpCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    void Show(ISlotView& slot, bool shines);

    QuillEngine::Shared<QuillEngine::HelpCommand> _command;
};

/// A special chip that the player may set off.
class HelpSpecialWork : public BaseFieldWork {
public:
    HelpSpecialWork(IGameWorkedGameFieldView& field, const QuillEngine::HelpSpecialCommand& command)
        : BaseFieldWork(field), _index(command.Index) {}
    void Start() override;

private:
    Index2D _index;
};

} // namespace Tallow
