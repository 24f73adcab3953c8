/*
 * Draws the shade of a tutorial step and the shape of its hole. The mesh covers the whole bounds,
 * while the collider's outline leaves the hole open to touches; what is seen through the hole
 * comes from the texture given to Init. TutorialMask keeps one running fade, and each new fade
 * ends the one before it. TutorialFocus places the sprite first, and Scale may then animate it.
 */
#include "ui/tutorial/TutorialOverlay.h"

#include "platform/core/Waits.h"
#include "toolkit/SpriteAtlasesContainer.h"

#include <numbers>

namespace Tallow {

REGISTER_COMPONENT(TutorialMask);
REGISTER_COMPONENT(TutorialFocus);

static void SortAs(Renderer& renderer, const SortingData& sorting) {
    renderer.SetSortingLayer(SortingLayer(sorting.LayerName.c_str()));
    renderer.SetSortingOrder(int(sorting.SortingOrder));
}

static std::array<glm::vec2, 4> CornersOf(const Rect& area) {
    // The order is bottom left, top left, top right, bottom right when y points up; Generate
    // relies on it for the outline.
    return {area.Min(), glm::vec2(area.x, area.Top()), area.Max(), glm::vec2(area.Right(), area.y)};
}

std::shared_ptr<Mesh> MaskMeshGenerator::Generate(glm::vec2 boundsSize, const Rect& hole,
                                                  std::vector<glm::vec2>& colliderPoints) {
    // The bounds are centered on the origin: a size of (1920, 1080) gives (-960, -540) to (960,
    // 540).
    const Rect bounds = Rect::Between(boundsSize * -0.5f, boundsSize * 0.5f);
    const auto outer = CornersOf(bounds), inner = CornersOf(hole);
    // One closed path makes a ring: once around the outside, across to the hole, around that in
    // the opposite direction, and back along the same cut. The cut is walked twice and so encloses
    // no area.
    colliderPoints = {outer[0], outer[1], outer[2], outer[3], outer[0],
                      inner[0], inner[3], inner[2], inner[1], inner[0]};
    auto mesh = std::make_shared<Mesh>();
    AppendQuad(mesh->vertices, bounds, {0, 0, 1, 1});
    mesh->triangles = {0, 1, 2, 0, 2, 3};
    return mesh;
}

void TutorialMask::Init(std::shared_ptr<Texture> texture, std::shared_ptr<Mesh> mesh,
                        std::vector<glm::vec2> colliderPoints, const SortingData& sorting) {
    _meshRenderer->SetMesh(std::move(mesh));
    _meshRenderer->Properties().SetTexture("_MainTex", std::move(texture));
    _collider->SetPoints(std::move(colliderPoints));
    SortAs(**_meshRenderer, sorting);
}

void TutorialMask::ShowAsync() {
    ++_showings;
    Object().SetActive(true);
    Fade(0, 1);
}

void TutorialMask::HideAsync() {
    // Starts from the present transparency, so hiding in the middle of fading in makes no jump. A
    // new Fade kills this tween, which keeps a mask that is shown again from being switched off.
    Fade(_meshRenderer->OwnMaterial().GetFloat("_Transparency"), 0).OnEnd([this] {
        Object().SetActive(false);
    });
}

Task<> TutorialMask::HideAwaitable() {
    HideAsync();
    // The member may be replaced by another fade during the wait; the copy stays with this one.
    const Tween fade = _fade;
    co_await fade.Over();
}

Tween& TutorialMask::Fade(float from, float to) {
    _fade.Kill();
    Material& material = _meshRenderer->OwnMaterial();
    material.SetFloat("_Transparency", from);
    return _fade = Tween::MaterialFloat(material, "_Transparency", to, _fadeDuration).SetTarget(*this);
}

void TutorialFocus::Focus(TutorialFocusType type, glm::vec2 position, glm::vec2 size,
                          const SortingData& sorting) {
    const bool isRound = type == TutorialFocusType::Circle;
    const auto sprite =
        SpriteAtlasesContainer::Instance()->GetUiSprite(isRound ? "circle_mask" : "rect_mask");
    // A circle adds the same rim on both axes, taken from the shorter side: a size of (100, 60)
    // gives about 84.9 and a sprite of about (184.9, 144.9). Other shapes add the sprite's own
    // size.
    const glm::vec2 rim =
        isRound ? glm::vec2(std::numbers::sqrt2_v<float> * std::min(size.x, size.y)) : sprite->Size();
    Object().SetActive(true);
    Object().SetLocalPosition({position, 0});
    SortAs(**_spriteRenderer, sorting);
    // A Scale tween left from an earlier step would overwrite the scale that is reset next.
    Tween::KillAll(_spriteRenderer->Object());
    _spriteRenderer->Object().SetLocalScale(glm::vec3(1));
    _spriteRenderer->SetSprite(sprite);
    _spriteRenderer->SetMode(DrawMode::Sliced);
    _spriteRenderer->SetSize(size + rim);
}

void TutorialFocus::Scale() {
    // Has to follow Focus, which sets the scale back to 1. With a _maskScale of 2 the shape
    // shrinks from double size to its own; with 1 nothing moves.
    _spriteRenderer->Object().SetLocalScale(glm::vec3(*_maskScale));
    Tween::Scale(_spriteRenderer->Object(), glm::vec3(1), _maskScaleDuration);
}

} // namespace Tallow
