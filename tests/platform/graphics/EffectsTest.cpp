/*
 * Steps particles and trails through frames and checks how much of them is left at given moments.
 * Particles are counted from what the camera collects, trails are measured by their bounds. The
 * expected numbers rest on sixty steps a second.
 */
#include "platform/graphics/Camera.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/renderers/LineRenderer.h"
#include "platform/graphics/renderers/ParticleSystem.h"
#include "tests/platform/graphics/GraphicsTest.h"

using namespace Tallow;

namespace {

class EffectsTest : public GraphicsTest {
protected:
    /// Sprites of the particles in flight.
    size_t InFlight() {
        // A fresh list each time, so nothing is counted twice; each sprite gives six indices.
        DrawList list;
        _camera.Collect(list);
        return list.Indices().size() / 6;
    }
    /// How long a system plays, in frames.
    static int Length(ParticleSystem& particles) {
        int frames = 0;
        // The limit lets a system that never stops fail the test instead of hanging it.
        for (; particles.IsPlaying() && frames < 1000; ++frames) Step();
        return frames;
    }

    Camera& _camera = SceneObject::Create("Camera").Add<Camera>();
};

TEST_F(EffectsTest, ParticlesFlyForTheirLifeAndTakeTheSameTimeUnseen) {
    auto& burst = *Instantiate("Burst").Get<ParticleSystem>();
    EXPECT_EQ(InFlight(), 10u);
    Step(31);
    EXPECT_EQ(InFlight(), 20u) << "ten more in half a second";
    // Ends the supply but lets the particles in flight live out their time, unlike Clear below,
    // after which the system is over without another step.
    burst.Stop();
    Step(70);
    EXPECT_FALSE(burst.IsPlaying());
    EXPECT_EQ(InFlight(), 0u);

    burst.Play();
    const int length = Length(burst);
    EXPECT_NEAR(length, 120, 1);
    Window::Open({.isDrawing = false});
    burst.Play();
    EXPECT_EQ(Length(burst), length);

    burst.Play();
    burst.Clear();
    EXPECT_FALSE(burst.IsPlaying());
}

TEST_F(EffectsTest, ATrailFollowsItsObjectAndFades) {
    auto& trail = SceneObject::Create("Comet").Add<TrailRenderer>();
    trail.SetTime(0.25f);
    // Without width the bounds are those of the path itself.
    trail.SetWidth(0);
    auto fly = [&](int frames) {
        for (; frames > 0; --frames) {
            trail.Object().SetPosition(trail.Object().Position() + glm::vec3(10, 0, 0));
            Step();
        }
    };
    fly(10);
    // The first point is laid after the first move, so ten frames span 10 to 100.
    EXPECT_EQ(trail.Bounds(), (Rect{10, 0, 90, 0}));
    fly(30);
    // A quarter second is 15 frames of 10 units; the tolerance allows for one point more or less.
    EXPECT_NEAR(trail.Bounds().width, 150, 11) << "the way of a quarter second";
    Step(20);
    EXPECT_EQ(trail.Bounds().width, 0);
}

} // namespace
