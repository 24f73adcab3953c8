/*
 * Brings a renderer into a camera's draw list: it checks the layer, builds the sort key and paint,
 * and leaves the shapes to the derived class. A `SortingGroup` above it gives all its renderers
 * one common place in the order. Apart from drawing, `TellVisible` compares watched renderers with
 * what the cameras see and tells the components beside them when that changes; `OnEnabled` and
 * `OnDisabled` keep the list of the watched.
 */
#include "platform/graphics/renderers/Renderer.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

REGISTER_COMPONENT(SortingGroup);

namespace {

/// The renderers that have a component beside them that wants to know whether they are seen.
std::vector<Renderer*>& Watched() {
    static auto& renderers = *new std::vector<Renderer*>;
    return renderers;
}

/// What the enabled cameras see just now.
class CameraViews {
public:
    CameraViews() {
        // Gathered once for a whole round, so the cameras aren't asked again for each renderer.
        for (const Camera* camera : Camera::AllEnabled())
            _views.emplace_back(camera->CullingMask(), camera->View());
    }
    bool Hold(const Renderer& renderer) const {
        const Rect bounds = renderer.Bounds();
        return std::ranges::any_of(_views, [&](const auto& view) {
            // The shift binds before the `&`: it tests the bit of the layer, so a mask of binary
            // 101 shows layers 0 and 2.
            return (view.first >> renderer.Object().Layer() & 1) && view.second.Overlaps(bounds);
        });
    }

private:
    std::vector<std::pair<uint32_t, Rect>> _views;
};

} // namespace

void Renderer::SetMaterial(std::shared_ptr<Tallow::Material> material) {
    _material = std::move(material);
    // The new one may be shared, so the next `OwnMaterial` has to clone it.
    _ownsMaterial = false;
}

Material& Renderer::OwnMaterial() {
    if (!_ownsMaterial) {
        // Cloned only once, so that changes reach no other user of the shared material; without
        // one it begins as "sprite".
        _material = (_material ? *_material : Tallow::Material::Load("sprite"))->Clone();
        _ownsMaterial = true;
    }
    return **_material;
}

Rect Renderer::Placed(const Rect& local) const {
    const glm::mat4& place = Object().WorldMatrix();
    const glm::vec2 center = place * glm::vec4(local.Center(), 0, 1);
    // Upright bounds of the turned box: 100x20 turned by 90 degrees reaches 10 sideways and 50
    // upwards, thus 20x100. The absolute values keep mirrored objects from a negative size.
    const glm::vec2 reach = glm::abs(glm::vec2(place[0])) * local.width / 2.f +
                            glm::abs(glm::vec2(place[1])) * local.height / 2.f;
    return Rect::Between(center - reach, center + reach);
}

bool Renderer::IsVisible() const { return IsRunning() && CameraViews().Hold(*this); }

void Renderer::Draw(DrawList& list, const Camera& camera) {
    if (!camera.Sees(Object().Layer())) return;
    const Tallow::Material* material = _material.Value.get();
    SortKey key{_sortingLayer.Value, int16_t(_sortingOrder),
                int16_t(material ? material->RenderQueue() : 3000), Object().Position().z};
    // Asked for while the list is being filled, since the number holds only for its pass.
    if (SortingGroup* group = _group.Get()) key.group = group->In(list);
    Draw(list, key, {.material = material, .overrides = _properties.IsEmpty() ? nullptr : &_properties});
}

void Renderer::OnEnabled() {
    FindGroup();
    Show();
    const auto components = Object().Components();
    if (std::any_of(components.begin(), components.end(),
                    [](Component* c) { return c->Class().Calls.Visible; }))
        Watched().push_back(this);
}

void Renderer::OnDisabled() {
    Hide();
    // Removes the bare pointer before it can dangle. Components that thought themselves seen hear
    // that this is over.
    if (std::erase(Watched(), this) > 0) TellVisible(false);
}

void Renderer::TellVisible() {
    // Handles in a copy, because a listener may disable or destroy renderers and so change the
    // list during the loop.
    const std::vector<Handle<Renderer>> renderers(Watched().begin(), Watched().end());
    if (renderers.empty()) return;
    const CameraViews views;
    for (const Handle<Renderer>& renderer : renderers)
        if (renderer && renderer->IsRunning()) renderer->TellVisible(views.Hold(*renderer));
}

void Renderer::TellVisible(bool isVisible) {
    // Stores the new state and goes on only if it differs, so components hear of changes, not of
    // each round.
    if (std::exchange(_wasVisible, isVisible) == isVisible) return;
    const auto components = Object().Components();
    // A copy again, as a component may add or remove others when told.
    for (Component* component : std::vector(components.begin(), components.end()))
        if (component->Class().Calls.Visible) Guarded("Visibility", [&] { component->OnVisible(isVisible); });
}

void Renderer::FindGroup() {
    // Emptied first, because the loop stops as soon as a group is set; the nearest running one
    // wins.
    _group = nullptr;
    for (SceneObject* object = &Object(); object && !_group; object = object->Parent())
        if (auto* group = object->Get<SortingGroup>(); group && group->IsRunning()) _group = group;
}

int SortingGroup::In(DrawList& list) {
    // The first renderer of a pass adds the group to the list, and the others get the same number.
    if (_pass == list.Pass()) return _group;
    _pass = list.Pass();
    SortKey key{_sortingLayer.Value, int16_t(_sortingOrder), 3000, Object().Position().z};
    for (SceneObject* object = Object().Parent(); object; object = object->Parent())
        if (auto* outer = object->Get<SortingGroup>(); outer && outer->IsRunning()) {
            // Only the nearest outer group is asked, which finds its own in the same way, so
            // nested groups are added from the outside in.
            key.group = outer->In(list);
            break;
        }
    return _group = list.AddGroup(key);
}

void SortingGroup::Refresh() {
    // Each searches from its own object upwards, so those below an inner group stay with that one.
    for (Renderer* renderer : Object().GetAllInChildren<Renderer>()) renderer->FindGroup();
}

} // namespace Tallow
