#pragma once
#include "match3/works/removals/BaseDestroyWork.h"

namespace Tallow {

/// Plays a removal in the way of its cause. In a chain of blasts each waits for its moment.
class DestroyItemsWork : public BaseFieldWork {
public:
    DestroyItemsWork(IGameWorkedGameFieldView& field,
                     QuillEngine::Shared<QuillEngine::DestroyItemsCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;
    std::string ToString() const override;

private:
    Task<> Play();
    std::shared_ptr<BaseRemoveSubWork> MakeSubWork();

    QuillEngine::Shared<QuillEngine::DestroyItemsCommand> _command;
    std::shared_ptr<BaseRemoveSubWork> _removeSubWork;
};

} // namespace Tallow
