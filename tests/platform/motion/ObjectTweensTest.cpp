/*
 * Runs tweens on a scene object and on a sprite with its material, then reads the properties back
 * after a number of frames. Sixty steps fill a tween of one second. The object hangs under a
 * parent moved to x 100 and scaled by 2, so world and local results differ.
 */
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/motion/Tween.h"
#include "tests/platform/scene/SceneTest.h"

#include <glm/geometric.hpp>

namespace Tallow {
namespace {

struct ObjectTweensTest : SceneTest {
    ObjectTweensTest() : SceneTest("assets") {
        parent.SetLocalPosition({100, 0, 0});
        parent.SetLocalScale(glm::vec3(2));
    }
    static void ExpectNear(const glm::vec3& value, const glm::vec3& expected) {
        EXPECT_NEAR(glm::distance(value, expected), 0, 1e-3) << value.x << " " << value.y << " " << value.z;
    }

    SceneObject& parent = SceneObject::Create("Parent");
    SceneObject& object = SceneObject::Create("Object", &parent);
};

TEST_F(ObjectTweensTest, MoveInTheWorldOrUnderTheParent) {
    // World goals are turned into the parent's space: (120 - 100) / 2 = 10 and 10 / 2 = 5.
    Tween::Move(object, {120, 10, 0}, 1);
    Step(60);
    ExpectNear(object.LocalPosition(), {10, 5, 0});
    Tween::LocalMove(object, {0, 0, 3}, 1);
    Step(60);
    ExpectNear(object.LocalPosition(), {0, 0, 3});
    Tween::Move(object, Axis::Y, 50, 1);
    Tween::LocalMove(object, Axis::X, 7, 1);
    Step(60);
    ExpectNear(object.LocalPosition(), {7, 25, 3});
    // Seven in the world is 3.5 under the parent. The ease peaks at half time, so y goes from 25
    // to 28.5 and comes back.
    Tween::MoveBy(object, {0, 7, 0}, 1).SetEase({{0, 0}, {0.5f, 1}, {1, 0}});
    Step(30);
    ExpectNear(object.LocalPosition(), {7, 28.5f, 3});
    Step(30);
    ExpectNear(object.LocalPosition(), {7, 25, 3});
}

TEST_F(ObjectTweensTest, ScaleAndTurn) {
    Tween::Scale(object, glm::vec3(3), 1);
    // Runs beside the absolute scale and adds to it: 3 + 0.5 in x and y, while z stays 3.
    Tween::ScaleBy(object, {0.5f, 0.5f, 0}, 1);
    Tween::RotateBy(object, {0, 0, 270}, 1).SetEase(Ease::Linear);
    Step(20);
    EXPECT_NEAR(object.LocalAngles().z, 90, 0.1);
    Step(40);
    ExpectNear(object.LocalScale(), {3.5f, 3.5f, 3});
    // A turn of 270 may read back as 270 or -90, and the remainder makes both -90.
    EXPECT_NEAR(std::remainder(object.LocalAngles().z, 360.f), -90, 0.1);
}

TEST_F(ObjectTweensTest, ChangeWhatIsSeen) {
    auto& sprite = object.Add<SpriteRenderer>();
    Material& material = sprite.OwnMaterial();
    Tween::Fade(sprite, 0, 1).SetEase(Ease::Linear);
    Tween::MaterialFloat(material, "_Filling", 4, 1).SetEase(Ease::Linear);
    Step(30);
    EXPECT_NEAR(sprite.Alpha(), 0.5f, 1e-3);
    EXPECT_NEAR(material.GetFloat("_Filling"), 2, 1e-3);
    // The fade still has half a second to go and would otherwise run beside the tint.
    Tween::KillAll(sprite);
    Tween::Tint(sprite, Color::Black, 1);
    Step(60);
    EXPECT_EQ(sprite.Color(), Color::Black);
}

} // namespace
} // namespace Tallow
