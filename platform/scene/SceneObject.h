#pragma once
#include "platform/scene/Component.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>

#include <span>

namespace Tallow {

class Scene;

/// What stays as it was when an object is put under another parent.
enum class Keep { WorldPlace, LocalPlace };

/// A thing in a scene: a name, a place, children, and the components that make it do something. Its parent
/// owns it, a root is owned by its scene; everyone else holds it by `Handle<SceneObject>`.
class SceneObject final : public Trackable {
public:
    /// A new empty object, under a parent and in its layer, or as a root of the active scene.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    /// From here on the object and all below it are out of the hierarchy and read as none. They are disabled
    /// and their tasks end at once; their memory lasts until the end of the frame.
    void Destroy();
    /// The same, but `OnDestroyed` of the components runs inside this call.
    void DestroyNow();

    // What it is
    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    /// 0 to 31. Cameras and rays choose by it.
    int Layer() const { return _layer; }
    void SetLayer(int layer);

    /// Its own flag; it is active in the hierarchy while this and that of all above it are set.
    bool IsActive() const { return _isActive; }
    bool IsActiveInHierarchy() const { return _isActiveInHierarchy; }
    void SetActive(bool isActive);

    // Where it belongs
    /// None for the root of a scene that is still being built.
    Scene* GetScene() const;
    SceneObject* Parent() const { return _parent; }
    SceneObject& Root();
    /// In their order. Changes with every child that comes or goes: copy it to change the hierarchy on the
    /// way.
    std::span<SceneObject* const> Children() const { return _children; }
    void SetParent(SceneObject* parent, Keep keep = Keep::WorldPlace);
    /// Under a new parent, turned in the world as before, but in its middle and in its scale.
    void PutIntoRootAndReset(SceneObject* parent);
    int SiblingIndex() const;
    /// Past the end means last.
    void SetSiblingIndex(int index);
    bool IsBelow(const SceneObject& other) const;
    /// The direct or deeper child at a "/"-path, inactive ones included, or none.
    SceneObject* Find(std::string_view path) const;
    /// "Root/Body/Icon"
    std::string Path() const;
    /// From here on it is a root that survives the change of scenes.
    void KeepAcrossScenes();

    // Its components; look-ups take a class or an interface
    template <class T>
    T& Add() {
        return static_cast<T&>(AddComponent(ComponentClass::Of(typeid(T))));
    }
    std::span<Component* const> Components() const { return _components; }
    /// The first one of its kind, or none. Asked for a SceneObject, the object itself.
    template <class T>
    T* Get() const {
        if constexpr (std::is_same_v<T, SceneObject>) return const_cast<SceneObject*>(this);
        for (Component* component : _components)
            if (auto* found = dynamic_cast<T*>(component)) return found;
        return nullptr;
    }
    /// On the object itself or the nearest one above it.
    template <class T>
    T* GetInParents() const {
        for (const SceneObject* object = this; object; object = object->_parent)
            if (auto* found = object->Get<T>()) return found;
        return nullptr;
    }
    /// On the object itself or the first one below it, inactive ones included.
    template <class T>
    T* GetInChildren() const {
        if (auto* found = Get<T>()) return found;
        for (const SceneObject* child : _children)
            if (auto* found = child->GetInChildren<T>()) return found;
        return nullptr;
    }
    /// All on the object itself and below it, in the order of the hierarchy, inactive ones included.
    template <class T>
    std::vector<T*> GetAllInChildren() const {
        std::vector<T*> all;
        ForEach([&](SceneObject& object) {
            for (Component* component : object._components)
                if (auto* found = dynamic_cast<T*>(component)) all.push_back(found);
        });
        return all;
    }
    /// Calls for the object itself and all below it, in the order of the hierarchy.
    template <class Function>
    void ForEach(Function&& function) const {
        function(const_cast<SceneObject&>(*this));
        for (const SceneObject* child : _children) child->ForEach(function);
    }

    // Its place under its parent
    const glm::vec3& LocalPosition() const { return _position; }
    void SetLocalPosition(const glm::vec3& position);
    const glm::quat& LocalRotation() const { return _rotation; }
    void SetLocalRotation(const glm::quat& rotation);
    /// In degrees about x, y and z; turned about z first, then x, then y.
    glm::vec3 LocalAngles() const;
    void SetLocalAngles(const glm::vec3& degrees);
    const glm::vec3& LocalScale() const { return _scale; }
    void SetLocalScale(const glm::vec3& scale);

    // Its place in the world
    glm::vec3 Position() const { return glm::vec3(WorldMatrix()[3]); }
    void SetPosition(const glm::vec3& position);
    glm::quat Rotation() const;
    void SetRotation(const glm::quat& rotation);
    glm::vec3 Angles() const;
    void SetAngles(const glm::vec3& degrees);
    /// What the scales of all above it make of its own.
    glm::vec3 WorldScale() const;
    /// From the object's own coordinates to the world; cached.
    const glm::mat4& WorldMatrix() const;
    glm::vec3 LocalToWorld(const glm::vec3& point) const { return WorldMatrix() * glm::vec4(point, 1); }
    glm::vec3 WorldToLocal(const glm::vec3& point) const;

private:
    friend class Component;
    friend class Scene;
    friend class Stage;
    friend class Template;

    explicit SceneObject(std::string name) : _name(std::move(name)) {}
    ~SceneObject();
    Component& AddComponent(const ComponentClass& type);
    void Enter(SceneObject* parent);
    void Move(SceneObject* parent, Scene* scene, Keep keep);
    void EndBelow();
    std::vector<SceneObject*>* Siblings() const;
    void Moved() const;

    std::string _name, _tag;
    SceneObject* _parent = nullptr;
    Scene* _scene = nullptr; // of a root
    std::vector<SceneObject*> _children;
    std::vector<Component*> _components;

    glm::vec3 _position{0}, _scale{1};
    glm::quat _rotation{1, 0, 0, 0};
    mutable glm::mat4 _world{1};
    mutable bool _isWorldKnown = false;

    bool _isActive = true;
    bool _isActiveInHierarchy = false;
    bool _isDestroyed = false;
    int _layer = 0;
};

/// The object that a template's text means: the nearest one at a path such as "Icon" or "Body/Icon", first
/// below the object that carries the component, level by level, then below its parent, and so on up. "." is
/// the object itself, ".." its parent. None is a `JsonError`.
SceneObject& ReferencedObject(const JsonValue& json);

/// A reference to an object, or to the first component of its kind there, is written as the object's path.
template <class T>
struct JsonForm<Handle<T>> {
    static void Read(const JsonValue& json, Handle<T>& value) {
        value = nullptr;
        if (json.is_null()) return;
        SceneObject& object = ReferencedObject(json);
        value = object.Get<T>();
        if (!value) throw JsonError(object.Name() + " has no " + TypeName<T>());
    }
};

} // namespace Tallow
