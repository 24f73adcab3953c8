#pragma once
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// Plays the command that has waited for this moment. One that fails to start is tried again for a while.
class TriggerDestroyWork : public BaseFieldWork {
public:
    TriggerDestroyWork(IGameWorkedGameFieldView& field, const QuillEngine::TriggerDestroyCommand& command)
        : BaseFieldWork(field), _triggerId(command.TriggerId) {}
    void Start() override;
    bool IsDone() const override { return _work ? _work->IsDone() : _isDone; }
    void Process() override;
    void Close() override;
    std::string ToString() const override;

private:
    void CreateWork();

    std::string _triggerId;
    QuillEngine::TriggeredCommandPtr _triggeredCommand;
    std::shared_ptr<IFieldWork> _work;
    std::optional<double> _firstFailure;
};

} // namespace Tallow
