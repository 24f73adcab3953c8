#pragma once
#include "platform/core/GameRun.h"
#include "platform/scene/Scenes.h"

#include <mutex>

namespace Tallow {

/// A plain object of which there is one, made at its first use and kept until the game ends:
///
///     class DaysContainer : public NSSingleton<DaysContainer> { ... };
template <class T>
class NSSingleton {
public:
    static const std::shared_ptr<T>& Instance() {
        static PerRun<T> instance;
        return instance.Get([] { return new T; });
    }

protected:
    NSSingleton() = default;
    bool _isInited = false; // set by the deriving class, for its own use
};

namespace Detail {

/// The registered component of a class. It reads as none once destroyed, and may be tested on any thread.
template <class T>
class TheOne {
public:
    T* Get() const {
        std::lock_guard lock(_lock);
        return _component.Get();
    }
    T* Set(T* component) {
        std::lock_guard lock(_lock);
        _component = component;
        return component;
    }

private:
    mutable std::mutex _lock;
    Handle<T> _component;
};

} // namespace Detail

/// A component of which there is one, made at its first use on an object of its own that survives all scenes.
template <class T>
class SSingleton : public Component {
public:
    static T* Instance() {
        if (T* present = _instance.Get()) return present;
        if (!_container) _container = &SceneObject::Create("SSingletonsContainer");
        return _instance.Set(&_container->Add<T>());
    }
    static bool Exists() { return _instance.Get() != nullptr; }

    void OnCreated() override {
        _instance.Set(static_cast<T*>(this));
        InitInstance(true);
    }

protected:
    void InitInstance(bool throughScenes) {
        if (throughScenes) Object().KeepAcrossScenes();
    }

private:
    static inline Detail::TheOne<T> _instance;
    static inline Handle<SceneObject> _container;
};

/// A component that authors place in a scene and of which there is one: a second one removes itself.
template <class T>
class SingleScript : public Component {
public:
    /// The registered component, else the first active one in the scenes, else none.
    static T* Instance() {
        T* present = _instance.Get();
        return present ? present : _instance.Set(Scenes::FindComponent<T>());
    }
    /// Safe on any thread; doesn't search.
    static bool Exists() { return _instance.Get() != nullptr; }

protected:
    /// Called first thing in `OnCreated`. False when there is another one already: then this object is on its
    /// way out, and the caller does no more.
    bool InitInstance(bool throughScenes) {
        T* self = static_cast<T*>(this);
        T* present = _instance.Get();
        if (present && present != self) {
            Object().Destroy();
            return false;
        }
        _instance.Set(self);
        if (throughScenes) Object().KeepAcrossScenes();
        return true;
    }

private:
    static inline Detail::TheOne<T> _instance;
};

} // namespace Tallow
