#pragma once
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// Plays the engine's commands on the board one after another: one work at a time, one step a frame. Forced
/// commands go before them, one a frame, whatever is playing.
class FieldCommandsPlayer : public IPausable {
public:
    FieldCommandsPlayer(IGameWorkedGameFieldView& field, QuillEngine::ReadableCommands& commands)
        : Commands(commands), _workedGameFieldView(field) {}

    void Process();
    /// The work at play goes on, but no other begins.
    void Pause() override;
    void Resume() override;
    /// Also while commands wait.
    bool HasActiveWork() const { return _activeWork || !Commands.IsFree(); }

    /// The queue has been played out.
    Event<> OnComplete;
    QuillEngine::ReadableCommands& Commands;

private:
    void ProcessForced();
    void ProcessQueue();
    void Release();
    void ProcessWorkHangOut();

    IGameWorkedGameFieldView& _workedGameFieldView;
    std::shared_ptr<IFieldWork> _activeWork;
    bool _isPaused = false;
    double _activeSeconds = 0;
    bool _isHangReported = false;
};

} // namespace Tallow
