/*
 * Keeps the tree of scene objects: who owns whom, where each one stands and when it ends. Changes
 * of the tree go through Stage, which attaches, detaches and refreshes. Local position, rotation
 * and scale are what is stored; the world matrix is built from them when asked for and cached
 * until Moved clears it. An object that lands under a destroyed parent is ended as well.
 */
#include "platform/scene/SceneObject.h"

#include "platform/core/Text.h"
#include "platform/scene/Stage.h"

#include <glm/gtc/matrix_inverse.hpp>

namespace Tallow {
namespace {

/// Turned about z first, then x, then y.
glm::quat FromAngles(const glm::vec3& degrees) {
    glm::vec3 angles = glm::radians(degrees);
    return glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
}

// Reads the angles back from the matrix of y * x * z. Its third column is (cos x sin y, -sin x,
// cos x cos y), which gives x and y; the middle row gives z. x comes out between -90 and 90
// degrees, so 120 about x reads back as 60 with half turns about y and z: the same rotation in
// other numbers.
glm::vec3 ToAngles(const glm::quat& rotation) {
    glm::mat3 m = glm::mat3_cast(rotation);
    // Rounding can push the sine slightly past 1, where asin gives NaN.
    float sinX = glm::clamp(-m[2][1], -1.f, 1.f);
    // cos x is almost zero here, so the usual quotients would be noise. z is set to 0 and y takes
    // the whole turn: x 90, y 50, z 20 reads back as 90, 30, 0.
    if (std::abs(sinX) > 0.99999f) // looks straight up or down: y and z are one turn
        return glm::degrees(glm::vec3(std::asin(sinX), std::atan2(-m[0][2], m[0][0]), 0));
    return glm::degrees(
        glm::vec3(std::asin(sinX), std::atan2(m[2][0], m[2][2]), std::atan2(m[0][1], m[1][1])));
}

/// What is multiplied by zero can't be undone; the value stays as it is.
glm::vec3 Divided(const glm::vec3& value, const glm::vec3& by) {
    glm::vec3 result = value;
    for (int i = 0; i < 3; ++i)
        if (by[i] != 0) result[i] /= by[i];
    return result;
}

} // namespace

// Deletes the whole subtree but doesn't take the object out of the list that holds it, so it must
// be detached before it is deleted from outside this recursion.
SceneObject::~SceneObject() {
    for (Component* component : _components) delete component;
    for (SceneObject* child : _children) delete child;
}

// The parent or scene owns the result. The layer is copied once; a later SetLayer on the parent
// doesn't reach its children.
SceneObject& SceneObject::Create(std::string name, SceneObject* parent) {
    auto* object = new SceneObject(std::move(name));
    if (parent) object->_layer = parent->_layer;
    object->Enter(parent);
    return *object;
}

void SceneObject::Enter(SceneObject* parent) {
    Stage& stage = Stage::Get();
    stage.Attach(*this, parent, stage.Active);
    if (parent && parent->_isDestroyed) EndBelow(); // it goes the way of its parent
    stage.Refresh(*this);
    stage.TellChildrenChanged(parent);
}

void SceneObject::Destroy() { Stage::Get().Destroy(*this); }

void SceneObject::DestroyNow() {
    Stage::Get().Destroy(*this);
    Stage::Get().End(*this);
}

// Marks all objects and components first and closes tasks second, so that clean-up code finds the
// whole subtree destroyed already, and the walk over the children is over before it can be
// disturbed.
void SceneObject::EndBelow() {
    std::vector<Component*> ended;
    ForEach([&](SceneObject& object) {
        object._isDestroyed = true;
        object.EndLife();
        for (Component* component : object._components) {
            component->MarkDestroyed();
            ended.push_back(component);
        }
    });
    for (Component* component : ended) component->CloseTasks(); // what they clean up may change the hierarchy
}

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer > 31) throw ArgumentError("layer");
    _layer = layer;
}

void SceneObject::SetActive(bool isActive) {
    if (_isActive == isActive) return;
    _isActive = isActive;
    Stage::Get().Refresh(*this);
    Stage::Get().TellChildrenChanged(_parent);
}

Scene* SceneObject::GetScene() const {
    const SceneObject* root = this;
    while (root->_parent) root = root->_parent;
    return root->_scene;
}

SceneObject& SceneObject::Root() {
    SceneObject* root = this;
    while (root->_parent) root = root->_parent;
    return *root;
}

// Starts at the parent, so an object isn't below itself; SetParent has to test for that case
// separately.
bool SceneObject::IsBelow(const SceneObject& other) const {
    const SceneObject* above = _parent;
    while (above && above != &other) above = above->_parent;
    return above != nullptr;
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    if (parent == _parent || _isDestroyed) return;
    if (parent && (parent == this || parent->IsBelow(*this)))
        throw ArgumentError("An object can't hang below itself");
    // An object that becomes a root stays in the scene it was in; the active one serves when its
    // tree has none yet.
    Scene* scene = GetScene();
    Move(parent, scene ? scene : Stage::Get().Active, keep);
}

// SetParent keeps the world rotation, and only position and scale are reset after it. Under the
// same parent SetParent returns at once and the reset still happens.
void SceneObject::PutIntoRootAndReset(SceneObject* parent) {
    SetParent(parent);
    SetLocalPosition(glm::vec3(0));
    SetLocalScale(glm::vec3(1));
}

void SceneObject::KeepAcrossScenes() {
    Scene* surviving = Stage::Get().Surviving.get();
    if (!_isDestroyed && _scene != surviving) Move(nullptr, surviving, Keep::WorldPlace);
}

void SceneObject::Move(SceneObject* parent, Scene* scene, Keep keep) {
    // Read before detaching, since these depend on the old parent.
    glm::vec3 position = Position(), scale = WorldScale();
    glm::quat rotation = Rotation();
    Stage& stage = Stage::Get();
    SceneObject* oldParent = _parent;
    stage.Detach(*this);
    stage.Attach(*this, parent, scene);
    // With Keep::LocalPlace no setter follows, so the cached matrices must be cleared here.
    Moved();
    if (keep == Keep::WorldPlace) {
        SetPosition(position);
        SetRotation(rotation);
        // World scale 6 under a parent of scale 2 becomes 3; on an axis where the parent has 0 it
        // becomes 6.
        SetLocalScale(parent ? Divided(scale, parent->WorldScale()) : scale);
    }
    if (parent && parent->_isDestroyed) EndBelow();
    stage.Refresh(*this);
    stage.TellParentChanged(*this);
    stage.TellChildrenChanged(oldParent);
    if (parent != oldParent) stage.TellChildrenChanged(parent);
}

// Null while the object is neither under a parent nor in a scene.
std::vector<SceneObject*>* SceneObject::Siblings() const {
    return _parent ? &_parent->_children : _scene ? &_scene->_roots : nullptr;
}

int SceneObject::SiblingIndex() const {
    const auto* siblings = Siblings();
    return siblings ? int(std::find(siblings->begin(), siblings->end(), this) - siblings->begin()) : 0;
}

void SceneObject::SetSiblingIndex(int index) {
    auto* siblings = Siblings();
    if (!siblings) return;
    // Negative means first. The place counts in the list without the object: in A, B, C, D, moving
    // A to 2 gives B, C, A, D.
    size_t place = std::min(size_t(std::max(index, 0)), siblings->size() - 1);
    if ((*siblings)[place] == this) return;
    std::erase(*siblings, this);
    siblings->insert(siblings->begin() + std::ptrdiff_t(place), this);
    Stage::Get().TellChildrenChanged(_parent);
}

SceneObject* SceneObject::Find(std::string_view path) const {
    size_t slash = path.find('/');
    std::string_view name = path.substr(0, slash);
    for (SceneObject* child : _children) {
        if (child->_name != name) continue;
        if (slash == path.npos) return child;
        // Siblings may share a name: when the first "Body" has no "Icon", the next "Body" is
        // tried.
        if (SceneObject* found = child->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

std::string SceneObject::Path() const { return _parent ? _parent->Path() + "/" + _name : _name; }

Component& SceneObject::AddComponent(const ComponentClass& type) {
    Component* component = type.Make().release();
    component->_object = this;
    component->_class = &type;
    _components.push_back(component);
    // Brings a late component to the state that EndBelow gave the others, before the stage gets
    // it.
    if (_isDestroyed) {
        component->MarkDestroyed();
        component->CloseTasks();
    }
    Stage::Get().Create(*component);
    Stage::Get().Refresh(*component);
    return *component;
}

// A world matrix is computed together with those above it, so one that is unknown has no known
// ones below. That lets the walk stop early, and repeated moves without a read in between cost one
// check each.
void SceneObject::Moved() const {
    if (!_isWorldKnown) return; // then nothing below it is known either
    _isWorldKnown = false;
    for (const SceneObject* child : _children) child->Moved();
}

const glm::mat4& SceneObject::WorldMatrix() const {
    if (_isWorldKnown) return _world;
    glm::mat3 turn = glm::mat3_cast(_rotation);
    // The columns are the scaled axes: a point is scaled, then turned, then shifted.
    glm::mat4 local(glm::vec4(turn[0] * _scale.x, 0), glm::vec4(turn[1] * _scale.y, 0),
                    glm::vec4(turn[2] * _scale.z, 0), glm::vec4(_position, 1));
    _world = _parent ? _parent->WorldMatrix() * local : local;
    _isWorldKnown = true;
    return _world;
}

void SceneObject::SetLocalPosition(const glm::vec3& position) {
    _position = position;
    Moved();
}

void SceneObject::SetLocalRotation(const glm::quat& rotation) {
    _rotation = rotation;
    Moved();
}

void SceneObject::SetLocalScale(const glm::vec3& scale) {
    _scale = scale;
    Moved();
}

glm::vec3 SceneObject::LocalAngles() const { return ToAngles(_rotation); }
void SceneObject::SetLocalAngles(const glm::vec3& degrees) { SetLocalRotation(FromAngles(degrees)); }

// When the parent is scaled to zero on some axis, the local position becomes zero.
void SceneObject::SetPosition(const glm::vec3& position) {
    SetLocalPosition(_parent ? _parent->WorldToLocal(position) : position);
}

glm::quat SceneObject::Rotation() const { return _parent ? _parent->Rotation() * _rotation : _rotation; }

void SceneObject::SetRotation(const glm::quat& rotation) {
    SetLocalRotation(_parent ? glm::inverse(_parent->Rotation()) * rotation : rotation);
}

glm::vec3 SceneObject::Angles() const { return ToAngles(Rotation()); }
void SceneObject::SetAngles(const glm::vec3& degrees) { SetRotation(FromAngles(degrees)); }

// Multiplies axis by axis and ignores rotations in between: under a parent scaled (2, 1, 1), a
// child turned by 90 degrees about z still reports 2 for x.
glm::vec3 SceneObject::WorldScale() const { return _parent ? _parent->WorldScale() * _scale : _scale; }

glm::vec3 SceneObject::WorldToLocal(const glm::vec3& point) const {
    const glm::mat4& world = WorldMatrix();
    if (glm::determinant(glm::mat3(world)) == 0) return glm::vec3(0); // scaled to nothing: all is one point
    return glm::affineInverse(world) * glm::vec4(point, 1);
}

} // namespace Tallow
