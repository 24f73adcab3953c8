#pragma once
#include "framework/container/Container.h"
#include "platform/scene/Scenes.h"

/// Further ways to come by an object, for `Container::RegisterProvider`.
namespace Tallow {

/// A new object each time, without its dependencies.
template <class T>
struct ObjectProvider {
    std::shared_ptr<T> GetObject(Container&) const { return std::make_shared<T>(); }
};

/// The first active component of that kind in the loaded scenes.
template <class T>
struct SceneObjectProvider {
    T* GetObject(Container&) const {
        if (T* component = Scenes::FindComponent<T>()) return component;
        throw ContainerException("Can't find component \"" + TypeName<T>() + "\"!");
    }
};

/// Finds an active object by its name, wherever it stands.
struct DefaultFinder {
    SceneObject& Find(std::string_view name) const {
        if (SceneObject* object = Scenes::FindNamed(name)) return *object;
        throw ContainerException("Can't find game object \"" + std::string(name) + "\"");
    }
};

} // namespace Tallow
