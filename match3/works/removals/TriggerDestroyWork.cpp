#include "match3/works/removals/TriggerDestroyWork.h"

#include "match3/works/WorksFactory.h"
#include "platform/core/Clock.h"

namespace Tallow {

static constexpr double MaxSeconds = 10;

void TriggerDestroyWork::Start() {
    auto* commands = _gameField.GetCommandProvider();
    if (!commands) throw InvalidOperationError("Can't get commandsProvider!");
    _triggeredCommand = commands->TryGetCommand(_triggerId);
    if (!_triggeredCommand) throw InvalidOperationError("Can't create command");
    CreateWork();
}

void TriggerDestroyWork::CreateWork() {
    try {
        _work = WorksFactory::StartWork(*_triggeredCommand, _gameField);
        _isDone = !_work; // nobody plays such a command
    } catch (const std::exception&) {
        if (!_firstFailure) {
            _firstFailure = Clock::RealTime();
            ReportError(std::current_exception(), ToString());
        }
        _isDone = Clock::RealTime() - *_firstFailure >= MaxSeconds;
    }
}

void TriggerDestroyWork::Process() {
    if (_work)
        _work->Process();
    else if (!_isDone)
        CreateWork();
}

void TriggerDestroyWork::Close() {
    if (_work) _work->Close();
}

std::string TriggerDestroyWork::ToString() const {
    return BaseFieldWork::ToString() + " " + _triggerId + (_work ? " {" + _work->ToString() + "}" : "");
}

} // namespace Tallow
