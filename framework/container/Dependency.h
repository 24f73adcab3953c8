#pragma once
#include "platform/core/Handle.h"
#include <memory>
#include <typeinfo>
#include <vector>

namespace Tallow {

class Container;
class DependencyBase;
class IDependent;

/// An object as the container knows it. A service is shared by all who hold it; an object of a scene belongs
/// to its scene, and reads as none once that has ended.
struct AnyReference {
    std::shared_ptr<void> Object;
    Life Alive;                      // of an object of a scene
    IDependent* Dependent = nullptr; // the same object, when it has dependencies itself

    void* Get() const { return Alive && !Alive.IsAlive() ? nullptr : Object.get(); }
};

namespace Detail {
template <class U, class T>
concept TrackableKindOf = KindOf<U, T> && KindOf<U, const Trackable>;
} // namespace Detail

/// The same with its type.
template <class T>
class Reference {
public:
    Reference() = default;
    Reference(std::nullptr_t) {}
    template <Detail::KindOf<T> U>
    Reference(std::shared_ptr<U> service) {
        _reference.Dependent = DependentOf(service.get());
        _reference.Object = std::shared_ptr<T>(std::move(service));
    }
    template <Detail::TrackableKindOf<T> U>
    Reference(U* sceneObject) {
        if (!sceneObject) return;
        _reference.Dependent = DependentOf(sceneObject);
        _reference.Object = std::shared_ptr<T>(std::shared_ptr<T>(), sceneObject);
        _reference.Alive = static_cast<const Trackable*>(sceneObject)->Lifetime();
    }
    template <Detail::KindOf<T> U>
    Reference(const Reference<U>& other) : _reference(other.Any()) {
        _reference.Object = std::shared_ptr<T>(std::static_pointer_cast<U>(_reference.Object));
    }
    /// For the container, which knows that a T is in there.
    explicit Reference(AnyReference reference) : _reference(std::move(reference)) {}

    T* Get() const { return static_cast<T*>(_reference.Get()); }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    const AnyReference& Any() const { return _reference; }

private:
    template <class U>
    static IDependent* DependentOf(U* object) {
        if constexpr (std::is_convertible_v<U*, IDependent*>)
            return object;
        else if constexpr (std::is_polymorphic_v<U>)
            return dynamic_cast<IDependent*>(object);
        else
            return nullptr;
    }
    AnyReference _reference;
};

/// The base of every object that has dependencies.
class IDependent {
public:
    IDependent(const IDependent&) = delete;
    IDependent& operator=(const IDependent&) = delete;

    /// Called each time all dependencies have been filled in.
    virtual void OnInjected() {}

protected:
    IDependent() = default;
    virtual ~IDependent() = default;

private:
    friend class Container;
    friend class DroppedServices;
    friend class DependencyBase;
    std::vector<DependencyBase*> _dependencies;
};

/// What the container needs to fill in a dependency. Use `Dependency`.
class DependencyBase {
protected:
    DependencyBase(IDependent* owner, const std::type_info& type, const char* name)
        : _type(type), _name(name) {
        owner->_dependencies.push_back(this);
    }
    ~DependencyBase() = default;
    [[noreturn]] void FailAsNone() const;

    AnyReference _reference;

private:
    friend class Container;
    friend class DroppedServices;
    const std::type_info& _type;
    const char* const _name;
};

/// A member that the container fills in with the service or scene object registered for T:
///
///     class LivesPanel : public Component, public IDependent {
///         Dependency<TimerManager> Timers{this};
///         Dependency<IRootContainer> Root{this, "WorldSpaceUI"};
///
/// Using it while there is none is an error, not a crash.
template <class T>
class Dependency : public DependencyBase {
public:
    explicit Dependency(IDependent* owner, const char* name = nullptr)
        : DependencyBase(owner, typeid(T), name) {}
    Dependency(const Dependency&) = delete;

    T* Get() const { return static_cast<T*>(_reference.Get()); }
    T* operator->() const {
        T* object = Get();
        if (!object) FailAsNone();
        return object;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    operator Reference<T>() const { return Reference<T>(_reference); }
};

} // namespace Tallow
