/*
 * Checks the parts of the board one by one, without an engine. Geometry, angles and curves are
 * plain functions compared with worked numbers; ground meshes, the pool, sprites, skeletons and
 * flying figures need a scene with the game's assets, which the fixture provides. Where something
 * takes time, the test steps the frame loop to just before and just after the expected moment.
 * Handles are used where an object has to be gone at the end, since they turn false with it.
 */
#include "framework/container/DIContainerShell.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/ObjectsPool.h"
#include "match3/board/ShapeBuilder.h"
#include "match3/board/SkeletonPlayer.h"
#include "match3/board/motion/CurveExtention.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/slots/SlotSprites.h"
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "tests/platform/scene/SceneTest.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

/// With the game's own pictures and templates.
struct BoardTest : SceneTest {
    BoardTest() { Files::SetAssetFolders(_folders); }
    // One of the tests registers a command in the shared container; clearing it here keeps that
    // from the others.
    ~BoardTest() { DIContainerShell::Clear(); }
};

TEST(BoardGeometryTest, PlacesLieInRowsThatGoDown) {
    // A place is 112 units wide and high, and y falls as rows go down: 3 * 112 = 336 and 2 * -112
    // = -224.
    EXPECT_EQ(GameFieldHelper::IndexToWorld({3, 2}), glm::vec3(336, -224, 0));
    // The nearest place is taken: 270 / 112 is about 2.4 and gives row 2, while 168 / 112 is just
    // 1.5, halfway, and gives column 2.
    EXPECT_EQ(GameFieldHelper::WorldToIndex({168, -270, 0}), (Index2D{2, 2}));
    // The row weighs more than the column in the depth: the first place of row 1 has a smaller z
    // than the last one of row 0.
    EXPECT_LT(FieldExtentions::RestOf({0, 1}).z, FieldExtentions::RestOf({11, 0}).z);
    // The order counts as well: top, right, bottom, left.
    EXPECT_THAT(GameUtils::GetIndexesAround({5, 5}, 1),
                ElementsAre(Index2D{5, 4}, Index2D{6, 5}, Index2D{5, 6}, Index2D{4, 5}));
}

TEST(BoardGeometryTest, AnglesAreDirections) {
    EXPECT_EQ(GameUtils::AngleToDirection(315), DirectionTypes::TopRight);
    // Angles turn clockwise from the right, so 90 is Bottom and 315 is TopRight. Beyond a full
    // turn they go on from the start: 450 - 360 = 90.
    EXPECT_EQ(GameUtils::AngleToDirection(450), DirectionTypes::Bottom);
    // An angle between the known directions is refused, not rounded to the nearest.
    EXPECT_THROW(GameUtils::AngleToDirection(50), ArgumentError);
    EXPECT_EQ(GameUtils::Vector2FromAngle(90), (Index2D{0, 1}));
    EXPECT_EQ(GameUtils::Vector2FromAngle(180), (Index2D{-1, 0}));
    // A slanted angle gives zero on both axes, so this function is of no use for diagonals.
    EXPECT_EQ(GameUtils::Vector2FromAngle(45), (Index2D{0, 0}));
}

TEST(CurveExtentionTest, PartsOfAFallPlayAsTheWholeFall) {
    Curve fall = Ease::InQuad;
    float time = 0;
    for (int step = 0; step < 9; ++step) {
        // A fall over nine places is cut into parts of equal way but unequal time. As InQuad is
        // the square of the time, the first ninth of the way ends at time 1/3 and the second at
        // about 0.471, so that part takes only 0.138. Each part's shape runs from 0 to 1 again,
        // and together they must give the whole curve.
        auto part = CurveExtention::GetPartCurve(fall, float(step) / 9, float(step + 1) / 9);
        for (float share : {0.f, 0.3f, 1.f})
            EXPECT_NEAR((float(step) + part.Shape(share)) / 9, fall(time + share * part.Time), 0.001f)
                << step;
        time += part.Time;
    }
    EXPECT_NEAR(time, 1, 0.001f);
}

TEST_F(BoardTest, AGroundHasThePicturesOfItsOutline) {
    ShapeMask mask{};
    // The first index is the column. The set places are 0:0, 1:0 and 1:1, and 0:1 below the first
    // stays empty, so the outline has an inner corner as well.
    mask[0][0] = mask[1][0] = mask[1][1] = 1;
    Mesh mesh = ShapeBuilder("field").Build(mask);
    // The picture whose middle lies at a point.
    auto isAt = [&](const char* name, glm::vec2 place) {
        // A picture is recognised by the texture coordinates of its first vertex. How far that
        // vertex has moved from its place in the sprite's own mesh tells where the picture was
        // put.
        const Vertex& first = FindSprite(name)->mesh.vertices.front();
        return std::ranges::any_of(mesh.vertices, [&](const Vertex& vertex) {
            return vertex.uv == first.uv &&
                   glm::distance(glm::vec2(vertex.position - first.position), place) < 0.01f;
        });
    };
    EXPECT_TRUE(isAt("field_0", {112, -112}));
    // The lower side of this edge lies at 40, so it reaches 16 units into the place, whose own
    // border is at 56.
    EXPECT_TRUE(isAt("field_edge_0", {0, 40 + FindSprite("field_edge_0")->Size().y / 2}));
    EXPECT_TRUE(isAt("field_edge_5", {48, 0}));
    EXPECT_TRUE(isAt("field_corner_0", {-56, 56}));
    EXPECT_TRUE(isAt("field_corner_4", {56, 56}));
    // The inner corner, where the three set places meet the empty one.
    EXPECT_TRUE(isAt("field_corner_11", {56, -56}));
    EXPECT_TRUE(isAt("field_corner_2", {168, -168}));
    EXPECT_FALSE(isAt("field_0", {0, -112}));
}

TEST_F(BoardTest, ThePoolGrowsOnlyWhenAllAreTaken) {
    const std::string path = "Match3/Slots/IceView";
    int started = 0, ended = 0;
    ObjectsPool& pool = ObjectsPool::Instance();
    // The pool begins with one object, and the two counters show how often objects are given out
    // and taken back.
    pool.ResetActions(path, 1, [&](SceneObject&) { ++started; }, [&](SceneObject&) { ++ended; });
    SceneObject* first = pool.GetObject(path, false, true);
    EXPECT_EQ(first->Position(), PulledObjectInitializer::InitPosition) << "it waited out of sight";
    // The second argument tells whether the pool may grow: with false there is null when the only
    // object is taken, with true a new one is made.
    EXPECT_FALSE(pool.GetObject(path, false, true));
    Handle<SceneObject> second = pool.GetObject(path, true, true);
    // An object that the pool doesn't know must not count as returned; the totals below would show
    // it.
    pool.FreeObject(SceneObject::Create("Stranger"));
    pool.FreeObject(*first);
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(pool.GetObject(path, true, true), first);
    pool.ReturnAllObjectsToPool();
    // Given out were the first, the second and the first again. Taken back were the first by
    // FreeObject and then both by ReturnAllObjectsToPool. The refused request counts for neither.
    EXPECT_EQ(std::pair(started, ended), std::pair(3, 3));

    ObjectsPool::DestroyPool();
    EXPECT_FALSE(ObjectsPool::Exists() || second);
}

TEST_F(BoardTest, AChipOfAMeshTakesTheSizeAndThePlaceOfItsSprite) {
    SceneObject& chip = SceneObject::Create("Chip");
    auto& renderer = chip.Add<MeshRenderer>();
    auto square = std::make_shared<Mesh>();
    // Two opposite corners are enough: their distance shows the size, and their texture
    // coordinates show both ends of the sprite's rectangle.
    for (glm::vec2 corner : {glm::vec2(0), glm::vec2(1)})
        square->vertices.push_back({.position = glm::vec3(corner, 0), .uv = corner});
    renderer.SetMesh(square);
    const Sprite& sprite = *FindSprite("field_0");
    auto& holder = chip.Add<SlotSpriteHolder>();
    for (int time = 0; time < 2; ++time) holder.SetSprite(sprite); // it begins with the first mesh again
    const Vertex &first = renderer.Mesh()->vertices[0], &last = renderer.Mesh()->vertices[1];
    EXPECT_EQ(glm::vec2(last.position - first.position), sprite.rect.Size());
    EXPECT_NEAR(first.uv.x, sprite.Uv().x, 1e-5);
    EXPECT_NEAR(last.uv.y, sprite.Uv().Max().y, 1e-5);
}

TEST_F(BoardTest, ASkeletonPlayerReleasesAllWhoWaitForItsClip) {
    DIContainerShell::Container()
        .RegisterType<ISkeletonAnimationPlayOnceCommand, SkeletonAnimationPlayOnceCommand>();
    auto& skeleton = SceneObject::Create("Raccoon").Add<Skeleton>();
    skeleton.SetRig(Rig::Load("raccoon"));
    skeleton.SetTimeScale(2);
    float length = skeleton.ClipDuration("walk");
    SkeletonPlayer player(&skeleton);

    player.Idle("walk", true);
    EXPECT_GE(skeleton.Track()->Time, length / 2);
    // With true the clip isn't played: the task is done at once and the track stands at the end.
    EXPECT_TRUE(player.Play("walk", true).IsDone());
    EXPECT_EQ(skeleton.Track()->Time, length);

    // At double speed the clip lasts half its length. The two steps below stop 0.05 seconds before
    // and after that moment, and both waiters must be released by the same end.
    Task<> clip = player.Play("walk"), one = player.WaitForRelease(), other = player.WaitForRelease();
    FrameLoop::StepFor(length / 2 - 0.05f);
    EXPECT_TRUE(player.IsRunning() && !one.IsDone());
    FrameLoop::StepFor(0.1f);
    EXPECT_TRUE(!player.IsRunning() && clip.IsDone() && one.IsDone() && other.IsDone());
}

TEST_F(BoardTest, AFigureCrossesTheBoardAndIsGone) {
    auto& tweens = SceneObject::Create("Tweens").Add<GameTweenManager>();
    Handle<SceneObject> tractor = &SceneObject::Create("Tractor");
    std::vector<std::string> notes;
    auto note = [&](std::string what) {
        // Times are written in tenths of a second, which leaves room for the length of a frame.
        notes.push_back(Format("{0} at {1}", what, int(std::round(Clock::Time() * 10))));
    };
    const glm::vec3 row[] = {{0, 0, 0}, {112, 0, 0}, {224, 0, 0}};
    tweens.MoveByPath(
        *tractor, QuillEngine::BonusType::Tractor, 0.6f, row, [&](int cell) { note(std::to_string(cell)); },
        [&] { note("out"); }, [&] { note("gone"); });
    // The figure starts 2.1 places of 112 left of the row. The notes below show 0.3 seconds for
    // each place, so it needs about 0.63 seconds to the first one, which is noted as 6.
    EXPECT_FLOAT_EQ(tractor->LocalPosition().x, -235.2f);
    FrameLoop::StepFor(2.5f);
    EXPECT_THAT(notes, ElementsAre("0 at 6", "1 at 9", "2 at 12", "out at 12", "gone at 21"));
    EXPECT_FALSE(tractor);
}

TEST_F(BoardTest, HoneyAndBeesArriveAndAreGone) {
    auto& tweens = SceneObject::Create("Tweens").Add<GameTweenManager>();
    // These managers are made in code and not from a template, so their settings have to be read
    // in before anything can fly.
    for (const char* config : {"HoneyConfig", "BeeConfig"})
        tweens.FindField(config)->Read(ParseJson(R"({"Template": "Match3/Slots/AboveWater"})"));
    auto& comb = SceneObject::Create("Comb").Add<SpriteRenderer>();
    comb.SetSprite(FindSprite("field_0"));
    Task<> honey = tweens.RemoveHoney({0, 0, 0}, {300, 300, 0}, 2, comb);
    // Neither the number of the bee nor a likely default, so that 7 can only come from the
    // callback.
    int arrived = -1;
    tweens.MoveBee({300, 0, 0}, -2, 7, [&](int bee) { arrived = bee; });
    FrameLoop::StepFor(0.5f);
    // The comb loses its picture early, while the honey is still on its way.
    EXPECT_FALSE(comb.Sprite() || honey.IsDone() || arrived == 7);
    FrameLoop::StepFor(0.5f);
    EXPECT_TRUE(honey.IsDone() && arrived == 7);
    EXPECT_FALSE(Scenes::FindNamed("AboveWater"));
}

} // namespace
} // namespace Tallow
