/*
 * Builds small square sprites below one root, runs a baker, sorter or changer on that root, and
 * looks at what its children then show. Baking replaces sprites by meshes and can be undone, so
 * the tests check both directions. Objects are named after their height, which lets the expected
 * lists tell them apart.
 */
#include "tests/platform/interface/InterfaceTest.h"
#include "toolkit/sprites/ObjectSorters.h"
#include "toolkit/sprites/SpriteBakers.h"
#include "toolkit/sprites/SpriteChangers.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

class SpritesTest : public InterfaceTest {
protected:
    // The quad covers half of the texture's width, starting at u: 0 gives the left half and 0.5
    // the right one.
    static std::shared_ptr<const Sprite> Square(std::shared_ptr<Texture> texture, float u = 0) {
        auto sprite = std::make_shared<Sprite>();
        sprite->texture = std::move(texture);
        AppendQuad(sprite->mesh.vertices, {0, 0, 10, 10}, {u, 0, 0.5f, 1});
        sprite->mesh.triangles = {0, 1, 2, 0, 2, 3};
        return sprite;
    }
    // The depth of 7 is a mark: a sprite that still has it afterwards was not moved by a sorter.
    // Heights should differ within a test, because they make the names.
    SpriteRenderer& Put(glm::vec2 place, std::shared_ptr<Texture> texture = Texture::White()) {
        SceneObject& object = SceneObject::Create(Format("At {0}", place.y), &Root);
        object.SetLocalPosition({place, 7});
        auto& renderer = object.Add<SpriteRenderer>();
        renderer.SetSprite(Square(std::move(texture)));
        return renderer;
    }
    /// Each active child, with the number of baked sprites that it shows.
    std::vector<std::string> Shown() const {
        std::vector<std::string> shown;
        for (const SceneObject* child : Root.Children())
            if (const auto* baked = child->Get<MeshRenderer>(); child->IsActive())
                shown.push_back(child->Name() +
                                (baked ? Format(": {0}", baked->Mesh()->vertices.size() / 4) : ""));
        return shown;
    }

    SceneObject& Root = SceneObject::Create("Root");
};

TEST_F(SpritesTest, PatchesPartByCellBudgetAndTexture) {
    Put({0, 1}), Put({1, 2}), Put({2, 3}), Put({3, 4}, Texture::Black());
    Put({200, 5}); // on the edge between the second cell and the third
    Put({4, 6}).Object().Add<BakeBlocker>();
    auto& baker = Root.Add<PatchBaker>();
    // Eight vertices are two quads, so the three white sprites near the origin need one patch of 2
    // and one of 1. The black sprite and the distant one get a patch each, and the sixth, with its
    // blocker, stays as it is.
    Read(baker, R"({ "RectSize": [100, 100], "VerticesCountPerPatch": 8 })");

    baker.Bake();
    // A second bake must neither add patches nor bake the first ones again.
    baker.Bake();
    EXPECT_THAT(Shown(),
                ElementsAre("At 6", "Patch_00_00: 2", "Patch_01_00: 1", "Patch_01_01: 1", "Patch_04_00: 1"));
    baker.Revert();
    EXPECT_THAT(Shown(), ElementsAre("At 1", "At 2", "At 3", "At 4", "At 5", "At 6"));
}

TEST_F(SpritesTest, ABakedGroupLooksLikeItsSpritesAndGivesThemBack) {
    Root.SetPosition({1000, 0, 0});
    SpriteRenderer& sprite = Put({50, 20});
    sprite.SetFlipX(true);
    sprite.SetColor(Color::Black);
    sprite.Object().SetLocalScale({2, 3, 1});
    Root.Add<ColorBakerModification>(), Root.Add<PivotBakerModification>();
    auto& baker = Root.Add<RuntimeSpriteGroupBaker>();

    baker.Bake();
    const MeshRenderer& baked = *Root.Find("Mesh_0")->Get<MeshRenderer>();
    // The flip turns the square's 0 to 10 into -10 to 0, and the scale makes that -20 to 0 wide
    // and 30 high. From the pivot at 1000 + 50 it therefore reaches from 1030 to 1050.
    EXPECT_EQ(baked.Bounds(), (Rect{1030, 20, 20, 30}));
    EXPECT_EQ(baked.Mesh()->vertices[2].color, Color32(Color::Black));
    EXPECT_EQ(baked.Mesh()->vertices[2].uv1, glm::vec4(1050, 20, 0, 0));
    EXPECT_FALSE(sprite.IsRunning());
    baker.SwitchToBakedMesh(false);
    EXPECT_TRUE(sprite.IsRunning());
    EXPECT_FALSE(baked.IsRunning());
}

TEST_F(SpritesTest, TheDepthSorterGoesByTheFootUnlessToldNotTo) {
    SpriteRenderer &low = Put({0, -250}), &apart = Put({0, 100});
    Put({0, 300});
    apart.Object().Add<IgnoreSorting>().AllowSortingOrder = true;
    auto& sorter = Root.Add<DepthSpriteSorter>();
    Read(sorter, R"({ "SortingOrder": 4 })");
    sorter.Sort();

    // Depth is the height divided by 100: -250 / 100 = -2.5.
    EXPECT_FLOAT_EQ(low.Object().Position().z, -2.5f);
    EXPECT_EQ(apart.Object().Position().z, 7);
    EXPECT_EQ(apart.SortingOrder(), 4);
    // The children stand by falling depth: the untouched 7, then 3 for the height of 300, then
    // -2.5.
    EXPECT_THAT(Shown(), ElementsAre("At 100", "At 300", "At -250"));
}

TEST_F(SpritesTest, AFenceTakesNewSpritesWithoutChangingItsTwin) {
    const auto shared = std::make_shared<Mesh>(Square(Texture::White())->mesh);
    auto& renderer = Root.Add<MeshRenderer>();
    renderer.SetMesh(shared);
    auto& changer = Root.Add<FenceMeshSpriteChanger>();
    changer.Init();
    changer.SetSprites(Texture::Black(), {Square(Texture::Black(), 0.5f)});
    changer.ResetMaterial();

    EXPECT_EQ(renderer.Mesh()->vertices[0].uv.x, 0.5f);
    EXPECT_EQ(renderer.Properties().GetTexture("_MainTex"), Texture::Black());
    // The first mesh is still held here by its other owner, so the changer has to write to a mesh
    // of its own.
    EXPECT_EQ(shared->vertices[0].uv.x, 0);
}

} // namespace
} // namespace Tallow
