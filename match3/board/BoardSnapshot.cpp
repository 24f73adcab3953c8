/*
 * Renders the board once into a texture and shows that as a sprite through another camera. The
 * field camera must render before it is turned off and the clip camera takes over. The sprite sits
 * on the clip camera's layer, at the centre of the field camera's view and as wide as that view,
 * so it covers the same area.
 */
#include "match3/board/BoardSnapshot.h"

#include "framework/core/StopwatchHelper.h"
#include "platform/graphics/Window.h"
#include "platform/graphics/textures/RenderTexture.h"

#include <bit>

namespace Tallow {

/// The first layer of scene objects that a camera shows.
static int LayerOf(const Camera& camera) { return std::countr_zero(camera.CullingMask()); }

static std::shared_ptr<Texture> Render(Camera& camera) {
    auto texture = std::make_shared<RenderTexture>(Window::Size() / 2);
    camera.SetClearing(ClearMode::Color);
    // Wholly transparent, so the picture stays see-through where the board draws nothing.
    camera.SetBackground({0, 0, 0, 0});
    camera.SetTarget(texture);
    camera.Render();
    camera.SetTarget(nullptr);
    return texture;
}

static std::shared_ptr<Sprite> SpriteOf(std::shared_ptr<Texture> texture, const Rect& view) {
    const auto measurement = StopwatchHelper::Profile("Create sprite");
    auto sprite = std::make_shared<Sprite>();
    sprite->rect = {0, 0, float(texture->Width()), float(texture->Height())};
    // A texture 960 wide for a view 12 units wide gives 80 pixels per unit, which makes the sprite
    // 12 units wide again, whatever the texture's resolution.
    sprite->pixelsPerUnit = sprite->rect.width / view.width;
    // Moved only now, as the lines above still read the texture's size.
    sprite->texture = std::move(texture);
    sprite->AppendSimple(sprite->mesh.vertices, sprite->Bounds());
    sprite->mesh.triangles = {0, 1, 2, 0, 2, 3};
    return sprite;
}

SpriteRenderer& TakeSnapshot(SceneObject& board, Match3CamerasContainer& cameras) {
    Camera& camera = cameras.FieldCamera();
    // Parts on a layer outside the camera's mask would be missing from the picture. A mask of 12,
    // with bits 2 and 3 set, gives layer 2.
    board.ForEach([layer = LayerOf(camera)](SceneObject& part) { part.SetLayer(layer); });
    auto sprite = SpriteOf(Render(camera), camera.View());
    camera.SetEnabled(false);
    cameras.ClipCamera().SetEnabled(true);

    SceneObject& snapshot = SceneObject::Create("Snapshot");
    snapshot.SetLayer(LayerOf(cameras.ClipCamera()));
    snapshot.SetPosition({camera.View().Center(), 0});
    auto& picture = snapshot.Add<SpriteRenderer>();
    picture.SetSprite(std::move(sprite));
    return picture;
}

} // namespace Tallow
