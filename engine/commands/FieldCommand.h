#pragma once
#include "engine/model/Index2D.h"

#include <boost/smart_ptr/intrusive_ptr.hpp>
#include <concepts>
#include <memory>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

namespace Tallow::QuillEngine {

class ITriggeredCommand;

/// What the engine tells the presentation: a chip moved, cells were destroyed, the level ended. Commands are
/// shared and read; once queued, only the queue changes them, when it joins two. They live on one thread.
class IFieldCommand {
public:
    /// One for each type of command: its address tells the types apart.
    struct CommandType {
        void (*destroy)(IFieldCommand*);
        ITriggeredCommand* (*triggered)(IFieldCommand*);
        const std::type_info& info;
    };

    const CommandType& Type() const { return *_type; }
    template <class T>
    bool Is() const {
        return _type == &T::OwnType;
    }
    /// The command as a T, or none when it is something else.
    template <class T>
    T* As() {
        return Is<T>() ? static_cast<T*>(this) : nullptr;
    }
    template <class T>
    const T* As() const {
        return Is<T>() ? static_cast<const T*>(this) : nullptr;
    }
    /// The command as one that can wait for a trigger, or none.
    ITriggeredCommand* AsTriggered() { return _type->triggered(this); }

    IFieldCommand(const IFieldCommand&) = delete;
    IFieldCommand& operator=(const IFieldCommand&) = delete;

protected:
    explicit IFieldCommand(const CommandType& type) : _type(&type) {}
    ~IFieldCommand() = default;

private:
    friend void intrusive_ptr_add_ref(IFieldCommand* command) { ++command->_holders; }
    friend void intrusive_ptr_release(IFieldCommand* command) {
        if (--command->_holders == 0) command->_type->destroy(command);
    }
    const CommandType* _type;
    int _holders = 0;
};

template <class T>
using Shared = boost::intrusive_ptr<T>;
using FieldCommandPtr = Shared<IFieldCommand>;
using TriggeredCommandPtr = Shared<ITriggeredCommand>;

/// A command that can wait for the moment at which a playing animation asks for its trigger id.
class ITriggeredCommand : public IFieldCommand {
public:
    /// Empty when the command waits for nothing.
    std::string TriggeredId;

    /// Whether the command removes something at this place, with this creation index, or this chip.
    virtual bool HasIndex(Index2D) const { return false; }
    virtual bool HasCreationIndex(int) const { return false; }
    virtual bool HasSlotId(int) const { return false; }

protected:
    using IFieldCommand::IFieldCommand;
    ~ITriggeredCommand() = default;
};

/// The base of each type of command; made with `Make`.
template <class T, class Base = IFieldCommand>
class FieldCommand : public Base {
public:
    static const IFieldCommand::CommandType OwnType;
    FieldCommand() : Base(OwnType) {}
};
template <class T, class Base>
const IFieldCommand::CommandType FieldCommand<T, Base>::OwnType{
    [](IFieldCommand* command) { delete static_cast<T*>(command); },
    [](IFieldCommand* command) -> ITriggeredCommand* {
        if constexpr (std::derived_from<T, ITriggeredCommand>)
            return static_cast<T*>(command);
        else
            return nullptr;
    },
    typeid(T)};

/// Makes a command of its fields, in the order in which they are declared.
template <class T, class... Fields>
Shared<T> Make(Fields&&... fields) {
    if constexpr (std::is_aggregate_v<T>)
        return Shared<T>(new T{{}, std::forward<Fields>(fields)...});
    else
        return Shared<T>(new T(std::forward<Fields>(fields)...));
}

/// A command made of others.
class ICompositeCommand : public ITriggeredCommand {
public:
    std::vector<FieldCommandPtr> Commands;
    /// Whether a bonus made it: chips then don't wait for its trigger.
    bool ByBonus = false;

    void Add(FieldCommandPtr command) { Commands.push_back(std::move(command)); }
    template <class Range>
    void AddRange(const Range& commands) {
        Commands.insert(Commands.end(), commands.begin(), commands.end());
    }
    bool HasIndex(Index2D index) const override;
    bool HasCreationIndex(int creationIndex) const override;
    bool HasSlotId(int id) const override;

protected:
    using ITriggeredCommand::ITriggeredCommand;
    ~ICompositeCommand() = default;
};

template <class T>
class Composite : public FieldCommand<T, ICompositeCommand> {
public:
    Composite() = default;
    explicit Composite(FieldCommandPtr command, std::string triggerId = {}) {
        this->Add(std::move(command));
        this->TriggeredId = std::move(triggerId);
    }
    template <class Command>
    explicit Composite(const std::vector<Shared<Command>>& commands, std::string triggerId = {},
                       bool byBonus = false) {
        this->AddRange(commands);
        this->TriggeredId = std::move(triggerId);
        this->ByBonus = byBonus;
    }
    Composite(std::initializer_list<FieldCommandPtr> commands) { this->AddRange(commands); }
};

/// Its members are played one after another.
class SerialCommand final : public Composite<SerialCommand> {
    using Composite::Composite;
};
/// Its members are played together.
class ParallelCommand final : public Composite<ParallelCommand> {
    using Composite::Composite;
};

} // namespace Tallow::QuillEngine
