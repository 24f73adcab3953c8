/*
 * Turns many sprites into a few meshes that are drawn in their place. GetSortedGroups splits the
 * sprites by texture, then BakeMesh copies the vertices of a group into one mesh on a new child
 * and lets the modifications beside the baker write into them. PatchBaker first cuts the area into
 * cells, and switches baked sprites off one by one; SpriteGroupBaker moves them under a root that
 * it switches off as a whole. Both keep handles to what they made, so that a later Bake can remove
 * it.
 */
#include "toolkit/sprites/SpriteBakers.h"

#include "platform/core/Random.h"

namespace Tallow {

REGISTER_COMPONENT(ColorBakerModification);
REGISTER_COMPONENT(PivotBakerModification);
REGISTER_COMPONENT(GrassBakerModificator);
REGISTER_COMPONENT(BakeBlocker);
REGISTER_COMPONENT(PatchesContainer);
REGISTER_COMPONENT(PatchRenderer);
REGISTER_COMPONENT(PatchBaker);
REGISTER_COMPONENT(SpriteGroupBaker);
REGISTER_COMPONENT(RuntimeSpriteGroupBaker);

void ColorBakerModification::OnSpriteBaking(const SpriteRenderer& sprite, std::span<Vertex> vertices) const {
    for (Vertex& vertex : vertices) vertex.color = sprite.Color();
}

void PivotBakerModification::OnSpriteBaking(const SpriteRenderer& sprite, std::span<Vertex> vertices) const {
    for (Vertex& vertex : vertices) vertex.uv1 = {glm::vec2(sprite.Object().Position()), 0, 0};
}

void GrassBakerModificator::OnSpriteBaking(const SpriteRenderer& sprite, std::span<Vertex> vertices) const {
    // Drawn once for a sprite, so that all its vertices share one strength: a power of 1 and a
    // range of 0.5 give between 1 and 1.5.
    const float wind = _windPower + Random::Looks().Range(0, _randomRange);
    for (Vertex& vertex : vertices)
        vertex.uv1 = {glm::vec2(sprite.Object().Position()), wind, sprite.Sprite()->rect.height};
}

std::vector<std::pair<std::shared_ptr<Material>, SpriteGroup>>
SpriteBakingUntils::GetSortedGroups(const SpriteGroup& sprites, const Material& material) {
    std::vector<std::pair<std::shared_ptr<Material>, SpriteGroup>> groups;
    for (SpriteRenderer* sprite : sprites) {
        if (!sprite->Sprite() || sprite->Object().Get<BakeBlocker>()) continue;
        const std::shared_ptr<Texture>& texture = sprite->Sprite()->texture;
        // A known group is never empty here, since it gets its first sprite in the same pass that
        // creates it; front() relies on that.
        auto group = std::ranges::find_if(
            groups, [&](const auto& known) { return known.second.front()->Sprite()->texture == texture; });
        if (group == groups.end()) {
            group = groups.insert(group, {material.Clone(), {}});
            group->first->SetTexture("_MainTex", texture);
        }
        group->second.push_back(sprite);
    }
    return groups;
}

void SpritesBaker::OnEnabled() {
    // Clears the flag as it reads it, so enabling the object again does not bake again.
    if (std::exchange(*_bakeOnAwake, false)) Bake();
}

MeshRenderer& SpritesBaker::BakeMesh(std::string name, const SpriteGroup& sprites,
                                     std::shared_ptr<Material> material) {
    std::vector<const ISpriteBakerModification*> modifications;
    for (const Component* component : Object().Components())
        if (auto* found = dynamic_cast<const ISpriteBakerModification*>(component))
            modifications.push_back(found);

    auto mesh = std::make_shared<Mesh>(Mesh{Object().Name(), {}, {}});
    // The mesh hangs on a child of the baker, so world positions are brought into the baker's
    // space.
    const glm::mat4 fromWorld = glm::inverse(Object().WorldMatrix());
    for (const SpriteRenderer* sprite : sprites) {
        const Mesh& part = sprite->Sprite()->mesh;
        // Covers only the vertices just appended. It is taken anew for each sprite, because the
        // next Append may move them in memory.
        const std::span<Vertex> vertices = std::span(mesh->Append(part).vertices).last(part.vertices.size());
        const glm::mat4 place = fromWorld * sprite->Object().WorldMatrix();
        const glm::vec3 flip(sprite->FlipX() ? -1 : 1, sprite->FlipY() ? -1 : 1, 1);
        // The flip comes before the matrix, so it mirrors about the sprite's own origin: x = 3
        // becomes -3 and is then placed.
        for (Vertex& vertex : vertices) vertex.position = place * glm::vec4(vertex.position * flip, 1);
        for (const auto* modification : modifications) modification->OnSpriteBaking(*sprite, vertices);
    }

    MeshRenderer& renderer = SceneObject::Create(std::move(name), &Object()).Add<MeshRenderer>();
    renderer.SetMesh(std::move(mesh));
    renderer.SetMaterial(std::move(material));
    renderer.SetSortingLayer(_layer);
    renderer.SetSortingOrder(_sortingOrder);
    return renderer;
}

void PatchBaker::Bake() {
    for (const Handle<SceneObject>& patch : std::exchange(_patches, {}))
        if (patch) patch->DestroyNow();
    const SpriteGroup sprites = Sprites();
    if (sprites.empty()) return;

    glm::vec2 min = sprites.front()->Object().Position(), max = min;
    for (const SpriteRenderer* sprite : sprites) {
        const glm::vec2 place = sprite->Object().Position();
        min = glm::min(min, place), max = glm::max(max, place);
    }
    // The extra one makes room for the sprite at the far edge: a span of 2500 with cells of 1000
    // gives 3 columns, and that sprite falls into column 2.
    const glm::ivec2 grid = glm::ivec2((max - min) / *_rectSize) + 1;
    std::vector<SpriteGroup> cells(grid.x * grid.y);
    for (SpriteRenderer* sprite : sprites) {
        const glm::ivec2 cell = (glm::vec2(sprite->Object().Position()) - min) / *_rectSize;
        // Cells lie column by column: in a grid of 3 by 2, cell (2, 1) has index 5. Sprites
        // without an image are left out, as their mesh is read below.
        if (sprite->Sprite()) cells[cell.x * grid.y + cell.y].push_back(sprite);
    }

    int index = 0;
    for (const SpriteGroup& cell : cells) {
        SpriteGroup patch;
        int vertices = 0;
        for (SpriteRenderer* sprite : cell) {
            const int own = int(sprite->Sprite()->mesh.vertices.size());
            // With a limit of 4000 and 3998 vertices gathered, a sprite of 4 closes the patch and
            // starts the next with a count of 4. A sprite above the limit gets a patch to itself.
            if ((vertices += own) > _verticesCountPerPatch) {
                EmitPatch(std::exchange(patch, {}), index++);
                vertices = own;
            }
            patch.push_back(sprite);
        }
        // An empty cell makes no mesh, but still uses up an index.
        EmitPatch(patch, index++);
    }
}

void PatchBaker::EmitPatch(const SpriteGroup& sprites, int index) {
    int number = 0;
    for (const auto& [material, group] : GroupsOf(sprites)) {
        _patches.push_back(
            &BakeMesh(Format("Patch_{0:D2}_{1:D2}", index, number++), group, material).Object());
        // Only sprites that went into a mesh are hidden; those that GetSortedGroups left out stay
        // as they are.
        for (SpriteRenderer* sprite : group) sprite->Object().SetActive(false);
    }
}

void PatchBaker::Revert() {
    // The patches are only switched off; their handles stay, and the next Bake destroys them.
    for (const Handle<SceneObject>& patch : _patches) patch->SetActive(false);
    for (SpriteRenderer* sprite : Sprites()) sprite->Object().SetActive(true);
}

void SpriteGroupBaker::Bake() {
    // The old groups are set aside until the end, because the sprites may still hang below their
    // roots. Destroying those first would take the sprites with them.
    const auto before = std::exchange(_groups, {});
    for (const auto& [material, group] : GroupsOf(Sprites())) {
        SceneObject& root = SceneObject::Create(Format("Root_{0}", _groups.size()), &Object());
        _groups.emplace_back(&BakeMesh(Format("Mesh_{0}", _groups.size()), group, material), &root);
        for (SpriteRenderer* sprite : group) sprite->Object().SetParent(&root);
        root.SetActive(false);
    }
    for (const auto& [mesh, root] : before) mesh->Object().Destroy(), root->Destroy();
}

void RuntimeSpriteGroupBaker::SwitchToBakedMesh(bool value) {
    for (const auto& [mesh, root] : _groups) {
        // Mesh and sprites take opposite states, so one of the two is shown. Bake leaves a group
        // as `true` would.
        mesh->SetEnabled(value);
        root->SetActive(!value);
    }
}

} // namespace Tallow
