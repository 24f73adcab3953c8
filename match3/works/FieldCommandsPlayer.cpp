/*
 * Takes the engine's commands and plays them as works, stepped by one `Process` call a frame. A
 * forced command is started and not kept. A queued one becomes `_activeWork`, is stepped until
 * done, closed, and makes room for the next. A watch on the playing time logs a work that does not
 * end.
 */
#include "match3/works/FieldCommandsPlayer.h"

#include "match3/works/WorksFactory.h"
#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"
#include "ui/windows/WindowsController.h"

namespace Tallow {

static constexpr int MaxSeconds = 10;

void FieldCommandsPlayer::Process() {
    ProcessForced();
    ProcessQueue();
}

void FieldCommandsPlayer::ProcessForced() {
    QuillEngine::FieldCommandPtr command = Commands.GetForced();
    if (!command) return;
    Log().Info(Format("Create work for forced command {0}", TypeName(command->Type().info)));
    WorksFactory::CreateWorkForCommand(*command, _workedGameFieldView);
}

void FieldCommandsPlayer::ProcessQueue() {
    if (!_activeWork) {
        // A pause stops the queue here, between works; forced commands have already been handled
        // and still start.
        if (Commands.IsFree() || _isPaused) return;
        _activeWork = WorksFactory::CreateWorkForCommand(*Commands.Dequeue(), _workedGameFieldView);
        // A command without a work is over at once; the next one waits for the next call.
        if (!_activeWork) return Release();
        _activeSeconds = 0;
        _isHangReported = false;
    }
    // A work done in its start is closed in the same call. One that ends in `Process` is closed a
    // call later.
    if (!_activeWork->IsDone()) {
        _activeWork->Process();
        ProcessWorkHangOut();
        return;
    }
    // Should closing fail, the board plays on.
    Guarded("Closing a work", [work = std::exchange(_activeWork, nullptr)] { work->Close(); });
    Release();
}

void FieldCommandsPlayer::Release() {
    // `_activeWork` is empty by now, so `HasActiveWork` is already false when the event is raised.
    if (Commands.IsFree()) OnComplete.Raise();
}

void FieldCommandsPlayer::ProcessWorkHangOut() {
    // While the game sleeps or a window is open, a work may stand still.
    if (const auto* windows = WindowsController::Current(); !windows || !windows->IsAnyWindowOpened())
        _activeSeconds += Clock::UnscaledDeltaTime();
    // One warning for each work, which plays on. With 6 seconds of play, 30 with a window open and
    // 4 more, it comes at 10, not at 40.
    if (_isHangReported || _activeSeconds < MaxSeconds) return;
    Log().Warn(Format("Work {0} not stoping more than {1} secs", _activeWork->ToString(), MaxSeconds));
    _isHangReported = true;
}

void FieldCommandsPlayer::Pause() {
    if (auto* work = dynamic_cast<IPausable*>(_activeWork.get())) work->Pause();
    _isPaused = true;
}

void FieldCommandsPlayer::Resume() {
    if (auto* work = dynamic_cast<IPausable*>(_activeWork.get())) work->Resume();
    _isPaused = false;
}

} // namespace Tallow
