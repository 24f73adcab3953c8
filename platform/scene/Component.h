#pragma once
#include "platform/core/Handle.h"
#include "platform/core/Task.h"
#include "platform/scene/Field.h"
#include "platform/scene/Routine.h"

#include <boost/preprocessor/cat.hpp>

#include <memory>

namespace Tallow {

class ComponentClass;
class SceneObject;

/// Tasks that a component holds, and may end, apart from its others: `ComponentTasks _hint{this};`
class ComponentTasks : public TaskScope {
public:
    explicit ComponentTasks(Component* owner);

private:
    friend class Component;
    ComponentTasks* const _next;
};

/// The base of everything that a scene object can do. A class is made known with one line in its source file,
/// `REGISTER_COMPONENT(ChipView)`; templates then name it and set its fields.
///
/// The life of a component: its fields are set; `OnCreated`, inside the call that makes it when its object is
/// active, else when that first becomes active; `OnEnabled`; `OnStarted` before its first update; updates
/// while it is enabled on an active object; `OnDisabled`; `OnDestroyed`, if it had been created. Its tasks
/// end as it is destroyed, `OnDestroyed` comes at the end of that frame. Of objects that are made together,
/// all are created before the first is enabled. An error in any of these is reported, the game plays on.
class Component : public Trackable {
public:
    virtual ~Component() = default;

    SceneObject& Object() const { return *_object; }

    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool isEnabled);
    /// Enabled, on an object that is active in the hierarchy: it gets its updates.
    bool IsRunning() const { return _isRunning; }

    /// Takes the component off its object: it reads as none at once, and is gone at the end of the frame.
    void Destroy();

    /// What runs in here ends with the component.
    TaskScope& Tasks() { return _tasks; }
    /// Runs a task that can be stopped. Its first step runs inside this call.
    Routine StartRoutine(Task<> steps);
    /// Ends all routines and other tasks of this component.
    void StopRoutines() { _tasks.Clear(); }

    /// The field of that name, or none.
    FieldBase* FindField(std::string_view name) const;
    /// The references that it needs and has not got.
    std::vector<const FieldBase*> MissingFields() const;
    const ComponentClass& Class() const { return *_class; }

    // Called by the stage; a component overrides what it needs.
    /// The first copy of its template is built, and not yet alive: it names what its fields ask for in vain.
    virtual void OnChecked(std::vector<std::string>& mistakes) {}
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStarted() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    /// Fields were set by their names after it was created, as animation clips do.
    virtual void OnFieldsSet() {}
    /// The game gained or lost the player's focus.
    virtual void OnFocus(bool hasFocus) {}
    /// The object came into the view of a camera, or left the last one.
    virtual void OnVisible(bool isVisible) {}
    /// The object, or one above it, was put under another parent.
    virtual void OnParentChanged() {}
    /// A child was added, removed, moved among its siblings, activated or deactivated.
    virtual void OnChildrenChanged() {}

protected:
    Component() = default;
    Component(const Component&) = delete;

private:
    friend class ComponentTasks;
    friend class FieldBase;
    friend class SceneObject;
    friend class Stage;

    /// From here on it reads as none; its memory lasts until the end of the frame.
    void MarkDestroyed();
    void CloseTasks();

    SceneObject* _object = nullptr;
    const ComponentClass* _class = nullptr;
    FieldBase* _fields = nullptr;
    ComponentTasks* _scopes = nullptr;
    ComponentTasks _tasks{this};
    bool _isEnabled = true;
    bool _isRunning = false;
    bool _isCreated = false;
    bool _isStarted = false;
    bool _isDestroyed = false;
    int _updatePlace = -1;
    int _lateUpdatePlace = -1;
};

/// What is known of a component class: its name in templates and how to make one.
class ComponentClass {
public:
    template <class T>
    static ComponentClass Describe(std::string_view name) {
        return {name, typeid(T), [] { return std::unique_ptr<Component>(new T); }, Overrides<T>()};
    }
    /// Makes a class known. A name that is taken is an error at start-up.
    static bool Register(ComponentClass type);
    /// The class of that name, or none.
    static const ComponentClass* Find(std::string_view name);
    static const ComponentClass& Of(const std::type_info& type);

    std::string_view Name;
    const std::type_info& Type;
    std::unique_ptr<Component> (*Make)();

    /// Which of the frequent calls the class answers; the others are never made.
    struct Answers {
        bool Update, LateUpdate, ParentChanged, ChildrenChanged, Visible;
    } Calls;

private:
    // A member that the class doesn't override still belongs to Component. One that can't be named from here
    // was overridden in private.
#define TALLOW_OVERRIDES(member)                                                                             \
    !requires { requires std::is_same_v<decltype(&T::member), decltype(&Component::member)>; }
    template <class T>
    static constexpr Answers Overrides() {
        return {TALLOW_OVERRIDES(OnUpdate), TALLOW_OVERRIDES(OnLateUpdate), TALLOW_OVERRIDES(OnParentChanged),
                TALLOW_OVERRIDES(OnChildrenChanged), TALLOW_OVERRIDES(OnVisible)};
    }
#undef TALLOW_OVERRIDES
};

/// Makes a component class known to templates under its own name. Stands in its source file, once.
#define REGISTER_COMPONENT(Type) REGISTER_COMPONENT_AS(Type, #Type)
/// The same under another name, for classes that share one.
#define REGISTER_COMPONENT_AS(Type, name)                                                                    \
    [[maybe_unused]] static const bool BOOST_PP_CAT(isRegistered, __COUNTER__) =                             \
        ::Tallow::ComponentClass::Register(::Tallow::ComponentClass::Describe<Type>(name))

} // namespace Tallow
