#pragma once
#include "match3/works/removals/BaseDestroyWork.h"

namespace Tallow {

/// Holds what follows it until other works have taken a chip's layers down to a number.
class LayerDestroyWork : public BaseFieldWork {
public:
    LayerDestroyWork(IGameWorkedGameFieldView& field,
                     QuillEngine::Shared<QuillEngine::LayerDestroyCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;
    bool IsDone() const override;

private:
    QuillEngine::Shared<QuillEngine::LayerDestroyCommand> _command;
    SlotHandle _slot;
};

/// A chip is gone at once, whatever layers it has.
class DestroyAllLayersWork : public BaseFieldWork {
public:
    DestroyAllLayersWork(IGameWorkedGameFieldView& field, const QuillEngine::DestroyAllLayersCommand& command)
        : BaseFieldWork(field), _index(command.Index) {}
    void Start() override;

private:
    Index2D _index;
};

/// A cell loses some layers at once.
class DestroyCellChildWork : public BaseDestroyWork {
public:
    DestroyCellChildWork(IGameWorkedGameFieldView& field, const QuillEngine::DestroyCellChildCommand& command)
        : BaseDestroyWork(field), _index(command.Index), _count(command.Count) {}
    void Start() override;

private:
    Index2D _index;
    int _count;
};

} // namespace Tallow
