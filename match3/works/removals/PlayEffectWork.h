#pragma once
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// The flash of a special chip's blast, at the same moment of the chain as its removals.
class PlayEffectWork : public BaseFieldWork {
public:
    PlayEffectWork(IGameWorkedGameFieldView& field,
                   QuillEngine::Shared<QuillEngine::PlayEffectCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override { Run(Play()); }

private:
    Task<> Play();
    QuillEngine::Shared<QuillEngine::PlayEffectCommand> _command;
};

} // namespace Tallow
