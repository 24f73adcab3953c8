#pragma once
#include "platform/scene/SceneObject.h"

#include <functional>

namespace Tallow {

/// Something with a place in the scene.
class ITransform {
public:
    virtual SceneObject& Transform() = 0;

protected:
    ~ITransform() = default;
};

/// Keeps scene components for their next use; the longest idle one goes first.
template <class T>
class IObjectsPool {
public:
    virtual void Init(std::function<T&()> spawnFunc) = 0;
    virtual void WarmUp(int count) = 0;
    virtual T& Get() = 0;
    virtual void Free(T& object) = 0;
    virtual void FreeAll() = 0;
    virtual void Dispose() = 0;

protected:
    ~IObjectsPool() = default;
};

/// What a pool tells its objects.
template <class T>
class IPoolableObject {
public:
    virtual void AddedToPool(IObjectsPool<T>& pool) = 0;
    virtual void Free() = 0;
    virtual void OnBusy() = 0;
    virtual void OnFree() = 0;
    virtual void OnDisposedInPool() = 0;

protected:
    ~IPoolableObject() = default;
};

/// A pool that is itself a component: its objects are made under its own. Objects that were destroyed
/// elsewhere are passed over.
template <class T>
class BaseObjectsPool : public Component, public IObjectsPool<T> {
public:
    /// Comes before anything else.
    void Init(std::function<T&()> spawn) override {
        spawnFunc = std::move(spawn);
        _freeObjects.clear();
        _busyObjects.clear();
    }
    void WarmUp(int count) final {
        while (count-- > 0) {
            T& object = SpawnObject();
            object.OnFree();
            _freeObjects.emplace_back(&object);
        }
    }
    T& Get() override {
        T* object = nullptr;
        while (!object && !_freeObjects.empty()) {
            object = _freeObjects.front();
            _freeObjects.erase(_freeObjects.begin());
        }
        if (!object) object = &SpawnObject();
        _busyObjects.emplace_back(object);
        object->OnBusy();
        return *object;
    }
    /// Owners give objects back through the object's own `Free`. One that is free already stays so.
    void Free(T& object) override {
        if (!std::erase(_busyObjects, &object)) return;
        _freeObjects.emplace_back(&object);
        object.OnFree();
    }
    void FreeAll() final {
        for (const Handle<T>& object : std::exchange(_busyObjects, {})) {
            if (!object) continue;
            object->OnFree();
            _freeObjects.push_back(object);
        }
    }
    /// Ends all objects, the busy ones first, and the pool's own.
    void Dispose() final {
        DisposeObjects();
        Object().Destroy();
    }
    void OnDestroyed() override { DisposeObjects(); }

protected:
    virtual T& SpawnObject() {
        T& object = spawnFunc();
        object.Transform().PutIntoRootAndReset(&Object());
        object.AddedToPool(*this);
        return object;
    }
    std::function<T&()> spawnFunc;

private:
    void DisposeObjects() {
        for (auto* objects : {&_busyObjects, &_freeObjects})
            for (auto list = std::exchange(*objects, {}); !list.empty(); list.pop_back())
                if (list.back()) list.back()->OnDisposedInPool();
    }
    std::vector<Handle<T>> _freeObjects, _busyObjects;
};

/// A pool of which there is one; it survives the change of scenes. There is none before `Init`.
template <class T, class Pool>
class BaseSingletonObjectsPool : public BaseObjectsPool<T> {
public:
    void Init(std::function<T&()> spawn) override {
        BaseObjectsPool<T>::Init(std::move(spawn));
        this->Object().KeepAcrossScenes();
        _instance = static_cast<Pool*>(this);
    }
    static Pool* Instance() { return _instance; }
    static bool Exists() { return _instance != nullptr; }
    void OnDestroyed() override {} // its objects end with it

private:
    static inline Handle<Pool> _instance;
};

/// The base of pooled components: active while they are handed out.
template <class T>
class BasePoolableObject : public Component, public IPoolableObject<T>, public ITransform {
public:
    SceneObject& Transform() override { return Object(); }
    void AddedToPool(IObjectsPool<T>& pool) override { _pool = &pool; }
    /// Gives it back to its pool; does nothing when it is there.
    void Free() override {
        if (!_isFree && _pool) _pool->Free(static_cast<T&>(*this));
    }
    void OnBusy() override {
        _isFree = false;
        OnBusyHandler();
    }
    void OnFree() override {
        _isFree = true;
        OnFreeHandler();
    }
    void OnDisposedInPool() override { Object().Destroy(); }

protected:
    virtual void OnBusyHandler() { Object().SetActive(true); }
    virtual void OnFreeHandler() { Object().SetActive(false); }

private:
    Handle<IObjectsPool<T>> _pool;
    bool _isFree = false;
};

} // namespace Tallow
