#pragma once
#include "framework/container/Dependency.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Task.h"
#include <boost/describe.hpp>

namespace Tallow {

/// The level events of the town are done; the player may act.
struct LevelEventsDoneEvent {};

/// An event carried through a tree of controllers.
struct IEvent {
    virtual ~IEvent() = default;
};

enum class ControllerState { Created, Initialized, Starting, Running, Stopped, Disposed };
BOOST_DESCRIBE_ENUM(ControllerState, Created, Initialized, Starting, Running, Stopped, Disposed)

/// The base of the controllers, whose trees are the logic of the scenes. A child is initialized, started,
/// stopped and disposed with its parent: after it on the way up, before it on the way down.
class BaseController : public Trackable, public IDependent {
public:
    virtual ~BaseController();

    void Initialize();
    void Start();
    void Stop();
    virtual void Dispose();
    ControllerState State() const { return _state; }

    /// Takes a child, one of each class, and starts it if this controller is running. Returns this
    /// controller, so that calls can follow each other.
    BaseController& AddController(std::shared_ptr<BaseController> controller);
    void RemoveController(const std::type_info& type, bool dispose);
    template <class T>
    void RemoveController(bool dispose) {
        RemoveController(typeid(T), dispose);
    }

    /// The direct child of exactly that class; none is an error.
    template <class T>
    T& GetController() const {
        return static_cast<T&>(ChildOf(typeid(T)));
    }
    /// The first direct child that is a T, or none.
    template <class T>
    T* GetControllerByBaseType() const {
        for (const auto& child : _childControllers)
            if (auto* found = dynamic_cast<T*>(child.get())) return found;
        return nullptr;
    }
    /// All direct children that are a T, in the order in which they were added.
    template <class T>
    std::vector<T*> GetControllersByBaseType() const {
        std::vector<T*> found;
        for (const auto& child : _childControllers)
            if (auto* one = dynamic_cast<T*>(child.get())) found.push_back(one);
        return found;
    }

    /// Offers an event to this controller and to all below it.
    void DispatchDivingEvent(const IEvent& event);

    /// Whether the level events were done since the first start.
    bool LevelEventsDone = false;

protected:
    BaseController() = default;

    /// Offers an event to this controller and those above it, until one answers that it was handled.
    void DispatchBubblingEvent(const IEvent& event);
    /// What runs in here ends when the controller is disposed.
    TaskScope& Tasks() { return _tasks; }

    virtual void OnInitialize() = 0;
    virtual void OnStart() = 0;
    virtual void OnStop() = 0;
    virtual void OnDispose() = 0;
    virtual void StartChild(BaseController& child) { child.Start(); }
    virtual void OnLevelEventsDone() {}
    virtual bool HandleEvent(const IEvent&) { return false; }

private:
    void LevelEventsDoneHandler();
    BaseController& ChildOf(const std::type_info& type) const;
    std::string ControllerName() const { return TypeName(typeid(*this)); }
    void Ignore(const IEvent& event) const;
    /// Calls for each child, those that come meanwhile included.
    template <class Function>
    void ForEachChild(Function function) {
        for (size_t i = 0; i < _childControllers.size(); ++i) {
            auto child = _childControllers[i];
            function(*child);
        }
    }

    std::vector<std::shared_ptr<BaseController>> _childControllers;
    Handle<BaseController> _parent;
    ControllerState _state = ControllerState::Created;
    TaskScope _tasks;
};

/// A controller that is given data before it is initialized.
template <class P>
class BaseControllerWithData : public BaseController {
public:
    const P& Data() const { return _data; }
    void SetData(P data) { _data = std::move(data); }

private:
    P _data{};
};

template <class T>
class BaseControllerWithResult : public BaseController {
public:
    virtual T Result() const = 0;
};

template <class T, class P>
class BaseControllerWithDataAndResult : public BaseControllerWithData<T> {
public:
    virtual P Result() const = 0;
};

} // namespace Tallow
