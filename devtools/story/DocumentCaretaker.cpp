/*
 * Keeps a linear history of states that an originator gives out as texts. Backup appends to it,
 * Undo and Redo move _current along it, and Restore hands the state found there back to the
 * originator. CaretakersManager picks the history by the document's type.
 */
#include "devtools/story/DocumentCaretaker.h"

#include "devtools/story/EditorDataContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

BaseMemento::BaseMemento(std::string state)
    : _state(std::move(state)),
      _date(Clock::UtcNow() +
            std::chrono::duration_cast<DateTime::duration>(QLog::Entry::TimezoneOffsetTicks())) {}

std::string BaseMemento::GetName() const {
    constexpr size_t Beginning = 9;
    return Format("{0} / ({1})...", FormatDate(_date, "%Y-%m-%d %H:%M:%S"), _state.substr(0, Beginning));
}

void DocumentCaretaker::Backup() {
    std::optional<BaseMemento> memento = _originator->Save();
    if (!memento) return;
    // With five states and _current at 2, those at 3 and 4 are erased and the new one becomes 3.
    // An empty history has nothing to erase, and the iterator would pass its end.
    if (!_mementos.empty())
        _mementos.erase(_mementos.begin() + std::ptrdiff_t(_current) + 1, _mementos.end());
    _mementos.push_back(std::move(*memento));
    _current = _mementos.size() - 1;
}

void DocumentCaretaker::Undo() {
    if (_current == 0) return;
    --_current;
    Restore();
}

void DocumentCaretaker::Redo() {
    if (_current + 1 >= _mementos.size()) return;
    ++_current;
    Restore();
}

// _current has moved already and stays there when this fails, so the next step in the same
// direction goes on past the bad state.
void DocumentCaretaker::Restore() {
    const BaseMemento& memento = _mementos[_current];
    try {
        _originator->TryToRestore(memento);
    } catch (const std::exception& error) {
        Log().Error(Format("Caretaker: Can't restore {0} {1}", memento.GetName(), error.what()));
    }
}

void DocumentCaretaker::ShowHistory() const {
    Log().Info("Caretaker: Here's the list of mementos:");
    for (const BaseMemento& memento : _mementos) Log().Info(memento.GetName());
}

CaretakersManager::CaretakersManager() {
    _caretakers.emplace(typeid(DocumentCaretaker), EditorDataContainer::Instance());
}

} // namespace Tallow
