#pragma once
#include "platform/core/Clock.h"
#include "platform/scene/Singletons.h"

#include <map>
#include <optional>
#include <typeindex>
#include <vector>

/// Undo and redo: an originator puts its state into mementos, and its caretaker keeps them.
namespace Tallow {

/// A state as a text, and when it was.
class BaseMemento {
public:
    explicit BaseMemento(std::string state);

    /// "2026-12-24 18:30:00 / ({"Views":)...": the date, and how the state begins.
    std::string GetName() const;
    const std::string& GetState() const { return _state; }
    /// In the device's time zone.
    DateTime GetDate() const { return _date; }

private:
    std::string _state;
    DateTime _date;
};

class IOriginator {
public:
    virtual ~IOriginator() = default;
    /// None when there is nothing to keep.
    virtual std::optional<BaseMemento> Save() = 0;
    virtual bool TryToRestore(const BaseMemento& memento) = 0;
};

/// The history of one originator; it has no end. A state that can't be restored is logged and passed over.
class DocumentCaretaker {
public:
    explicit DocumentCaretaker(std::shared_ptr<IOriginator> originator)
        : _originator(std::move(originator)) {}

    /// Keeps the present state, in place of those that were undone.
    void Backup();
    void Undo();
    void Redo();
    /// Lists the states in the log.
    void ShowHistory() const;

private:
    void Restore();

    std::shared_ptr<IOriginator> _originator;
    std::vector<BaseMemento> _mementos;
    size_t _current = 0;
};

/// The caretakers of all documents, each under its type. An unknown type is a `std::out_of_range`.
class CaretakersManager : public NSSingleton<CaretakersManager> {
public:
    CaretakersManager();

    void Backup(std::type_index type) { _caretakers.at(type).Backup(); }
    void Undo(std::type_index type) { _caretakers.at(type).Undo(); }
    void Redo(std::type_index type) { _caretakers.at(type).Redo(); }
    void ShowHistory(std::type_index type) const { _caretakers.at(type).ShowHistory(); }

private:
    std::map<std::type_index, DocumentCaretaker> _caretakers;
};

} // namespace Tallow
