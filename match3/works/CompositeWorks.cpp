/*
 * Combines works: side by side in one list, or one after another with triggers running alongside.
 * The factory turns member commands into works, and may give none for a command. Each frame,
 * finished works are closed and the others stepped, down through nested composites.
 */
#include "match3/works/CompositeWorks.h"

#include "match3/works/WorksFactory.h"
#include "match3/works/removals/TriggerDestroyWork.h"

namespace Tallow {

using Works = std::vector<std::shared_ptr<IFieldWork>>;

void ProcessWorks(Works& works) {
    // Backwards, so that erasing does not shift works still to be visited: with three works,
    // erasing 1 moves 2 into its place, and 2 has been seen. A work that ends in the step below is
    // closed on the next call.
    for (size_t i = works.size(); i-- > 0;) {
        if (!works[i]->IsDone()) continue;
        auto ended = std::move(works[i]);
        works.erase(works.begin() + long(i));
        ended->Close();
    }
    for (const auto& work : works) work->Process();
}

static std::string NamesOf(const Works& works) {
    std::string names;
    for (const auto& work : works) names += work->ToString() + ",";
    return " {" + names + "}";
}

void ParallelWork::Start() {
    // Commands without a work are left out; if none gives one, the list stays empty and the whole
    // is done at once.
    for (const auto& command : _command->Commands)
        if (auto work = WorksFactory::CreateWorkForCommand(*command, _gameField))
            _works.push_back(std::move(work));
}

void ParallelWork::Process() { ProcessWorks(_works); }

void ParallelWork::Pause() {
    for (const auto& work : _works)
        if (auto* pausable = dynamic_cast<IPausable*>(work.get())) pausable->Pause();
}

void ParallelWork::Resume() {
    for (const auto& work : _works)
        if (auto* pausable = dynamic_cast<IPausable*>(work.get())) pausable->Resume();
}

std::string ParallelWork::ToString() const { return BaseFieldWork::ToString() + NamesOf(_works); }

void SerialWork::CreateWork() {
    // Passes over commands without a work and works that are done already. If the first is done at
    // once, the second gives none and the third takes time, one call stops at the third with
    // `_currentIndex` at 3.
    while ((!_currentWork || _currentWork->IsDone()) && _currentIndex < _command->Commands.size())
        if (auto work = WorksFactory::CreateWorkForCommand(*_command->Commands[_currentIndex++], _gameField))
            _currentWork = std::move(work);
}

void SerialWork::Process() {
    ProcessWorks(_triggeredWorks);
    if (!_currentWork) return;
    _currentWork->Process();
    if (!_currentWork->IsDone()) return;
    std::exchange(_currentWork, nullptr)->Close();
    CreateWork();
    if (!dynamic_cast<TriggerDestroyWork*>(_currentWork.get())) return;
    // The place must be emptied here: the trigger may not be done, and `CreateWork` would then
    // make nothing. So the next member begins in the same frame as the trigger.
    _triggeredWorks.push_back(std::exchange(_currentWork, nullptr));
    CreateWork();
}

void SerialWork::Pause() {
    // Casting an empty pointer gives null, so this is harmless when no work is current.
    if (auto* pausable = dynamic_cast<IPausable*>(_currentWork.get())) pausable->Pause();
}

void SerialWork::Resume() {
    if (auto* pausable = dynamic_cast<IPausable*>(_currentWork.get())) pausable->Resume();
}

std::string SerialWork::ToString() const {
    // A copy of the pointers, so that the current work can be added for the log without touching
    // the member.
    Works works = _triggeredWorks;
    if (_currentWork) works.push_back(_currentWork);
    return BaseFieldWork::ToString() + NamesOf(works);
}

} // namespace Tallow
