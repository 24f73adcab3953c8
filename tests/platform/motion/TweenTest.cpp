/*
 * Drives tweens and sequences by hand-fed time and checks values, callback order and lifetimes.
 * Most tweens change the width of one shared thing through a getter and setter; callbacks append
 * to the notes, so a list of notes shows what ran and when. FrameLoop::Step advances everything,
 * and the clock is switched to steps first so that real time plays no part.
 */
#include "platform/motion/Tween.h"

#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::FloatNear;

struct Thing : Trackable {
    float Width() const { return width; }
    void SetWidth(float value) { width = value; }
    glm::vec3 Place() const { return place; }
    void SetPlace(const glm::vec3& value) { place = value; }

    float width = 0;
    glm::vec3 place{};
};

struct TweenTest : testing::Test {
    TweenTest() { Clock::UseSteps(); }

    // Linear easing lets the expected width be worked out as a plain share of the time.
    Tween Widen(float to, float seconds) {
        return Tween::To(thing, PropertyOf<&Thing::Width, &Thing::SetWidth>(thing), ToNumbers(to), seconds)
            .SetEase(Ease::Linear);
    }
    Tween WidenBy(float by, float seconds) {
        return Tween::By(thing, PropertyOf<&Thing::Width, &Thing::SetWidth>(thing), ToNumbers(by), seconds)
            .SetEase(Ease::Linear);
    }
    // The text is copied into the callback, which may run long after this call.
    Delegate<void()> Note(std::string what) {
        return [this, what] { notes.push_back(what); };
    }
    // Splits the time evenly: 2.5 seconds in 5 frames are steps of 0.5. With one frame it is a
    // single long step.
    void Pass(double seconds, int frames = 1) {
        for (int i = 0; i < frames; ++i) FrameLoop::Step(seconds / frames);
    }

    Thing thing;
    std::vector<std::string> notes;
};

TEST_F(TweenTest, RunsForItsTimeAndCallsBackInOrder) {
    Tween tween = Widen(10, 1).SetDelay(0.5f).OnStart(Note("start")).OnEnd(Note("end"));
    Pass(0.25);
    thing.width = 2; // read at the beginning, not at the making
    EXPECT_TRUE(notes.empty());
    Pass(0.75);
    // One second less the delay of 0.5 leaves half the run, from 2 to 10: 2 + 8 * 0.5 = 6.
    EXPECT_FLOAT_EQ(thing.width, 6);
    EXPECT_THAT(notes, ElementsAre("start"));
    Pass(0.5);
    EXPECT_FLOAT_EQ(thing.width, 10);
    EXPECT_THAT(notes, ElementsAre("start", "end"));
    EXPECT_FALSE(tween.IsAlive());
    // A finished tween must not write again, so this value has to last.
    thing.width = 3;
    Pass(1);
    EXPECT_FLOAT_EQ(thing.width, 3);
}

TEST_F(TweenTest, EndsInTheFrameThatFillsItsTime) {
    for (double rate : {30., 60., 144.}) {
        Tween tween = Widen(1, 0.5f);
        int frames = 0;
        for (; tween.IsAlive(); ++frames) FrameLoop::Step(1 / rate);
        // Half a second takes 15, 30 and 72 frames. Rounding in the summed frame times must not
        // cost one more.
        EXPECT_EQ(frames, int(rate / 2)) << rate;
    }
}

TEST_F(TweenTest, LoopsAndYoyo) {
    Widen(8, 1).SetLoops(3);
    Pass(2.5, 5);
    // Each lap starts again from 0, and 2.5 seconds is the middle of the third.
    EXPECT_FLOAT_EQ(thing.width, 4);
    Pass(0.5);
    EXPECT_FLOAT_EQ(thing.width, 8);

    thing.width = 0;
    Tween there = Widen(8, 1).SetLoops(Tween::Forever, true);
    Pass(1.25);
    // The second lap runs backwards: a quarter of it gone leaves 8 * 0.75 = 6. A further 100
    // seconds are 50 full rounds, so the value returns to 6.
    EXPECT_FLOAT_EQ(thing.width, 6);
    Pass(100, 50);
    EXPECT_NEAR(thing.width, 6, 0.01);
    there.Kill();
}

TEST_F(TweenTest, KillStopsWithoutCompleting) {
    Widen(10, 1).OnEnd(Note("end"));
    // The part would start at 0.5 and the callback comes at 1.5. Killing by target takes the part
    // out but leaves its time in the sequence.
    Sequence().AppendInterval(0.5f).Append(Widen(20, 1).OnEnd(Note("part"))).AppendCallback(Note("last"));
    Pass(0.5);
    Tween::KillAll(thing);
    Pass(1);
    EXPECT_FLOAT_EQ(thing.width, 5);
    EXPECT_THAT(notes, ElementsAre("last")); // the sequence has no target: its time goes on

    auto other = std::make_unique<Thing>();
    Tween orphan = Tween::To(*other, PropertyOf<&Thing::Width, &Thing::SetWidth>(*other), ToNumbers(1), 1)
                       .OnEnd(Note("orphan"));
    orphan.SetTarget(thing); // bound to both
    // The end of either object kills the tween at once, with no frame needed and without its end
    // callback.
    other.reset();
    EXPECT_FALSE(orphan.IsAlive());
    struct Listener : Trackable {
        void Hear(float) {}
    };
    auto listener = std::make_unique<Listener>();
    // This tween has no target; the bound listener alone decides how long it lives.
    Tween unheard = Tween::Value(0, 1, 1, Bind(listener.get(), &Listener::Hear)).SetLoops(Tween::Forever);
    EXPECT_TRUE(unheard.IsAlive());
    listener.reset();
    EXPECT_FALSE(unheard.IsAlive());
    Pass(2);
    EXPECT_EQ(notes.size(), 1u);
}

TEST_F(TweenTest, OverIsReachedByEndAndKill) {
    // The captured pointer lives in the lambda and not in the coroutine, so the lambda has to
    // outlive the tasks. The tween and name are parameters and are kept by the coroutine itself.
    auto wait = [this](Tween tween, std::string name) -> Task<> {
        co_await tween.Over();
        notes.push_back(name);
    };
    Tween killed = Widen(1, 10);
    Task<> a = wait(Widen(1, 0.5f), "ended"), b = wait(killed, "killed");
    Pass(0.6);
    EXPECT_THAT(notes, ElementsAre("ended"));
    killed.Kill();
    Pass(0.1);
    EXPECT_THAT(notes, ElementsAre("ended", "killed"));
    Task<> c = wait(killed, "late");
    // Waiting for a tween that is already dead finishes inside the call.
    EXPECT_TRUE(c.IsDone());
}

TEST_F(TweenTest, AddedMotionBlendsWithAnAbsoluteOne) {
    WidenBy(4, 1).SetEase({{0, 0}, {0.5f, 1}, {1, 0}}); // a bump
    Pass(0.5);
    EXPECT_FLOAT_EQ(thing.width, 4);
    Widen(10, 1);
    Pass(0.25);
    // The absolute motion starts from 0, the width without the added 4, and is at 2.5 after a
    // quarter. The bump has fallen halfway and adds 2.
    EXPECT_FLOAT_EQ(thing.width, 2.5f + 2);
    Pass(0.25, 3);
    // The bump is over and adds nothing, which leaves half of 10.
    EXPECT_FLOAT_EQ(thing.width, 5);
    Pass(0.5);
    EXPECT_FLOAT_EQ(thing.width, 10);
}

TEST_F(TweenTest, WhatItsEndStartsGoesOnFromThatMoment) {
    // Ten steps of 0.07 s at 30 frames a second: one even motion, without a halt at each step.
    int steps = 0;
    std::function<void()> next = [&] {
        if (++steps <= 10) Widen(float(steps), 0.07f).OnEnd(next);
    };
    next();
    for (int frame = 1; frame <= 21; ++frame) {
        FrameLoop::Step(1 / 30.0);
        // Time left over in a frame goes to the tween started by the end callback. At frame 3, 0.1
        // seconds are one whole step and 0.03 of the next: 1 + 0.03 / 0.07 = 0.1 / 0.07.
        EXPECT_NEAR(thing.width, frame / 30.0 / 0.07, 0.001);
    }
}

TEST_F(TweenTest, AnInstantTweenThatStartsItselfAgainTakesAFrameEachTime) {
    int runs = 0;
    std::function<void()> again = [&] {
        ++runs;
        Widen(0, 0).OnEnd(again);
    };
    again();
    Pass(1, 10);
    // One run comes from the direct call and one from each of ten frames. If the restart ran in
    // the same frame, that frame would never end.
    EXPECT_EQ(runs, 11);
    // The tween still waiting refers to local variables, so it must not outlive them.
    Tween::KillAll(thing);
}

TEST_F(TweenTest, PathTellsItsWaypoints) {
    // The way is 2 + 6 = 8 long and takes 8 seconds, so the thing moves one unit a second and
    // passes point 1 at second 2.
    std::vector<glm::vec3> way{{0, 0, 0}, {2, 0, 0}, {2, 6, 0}};
    Tween::Along(thing, PropertyOf<&Thing::Place, &Thing::SetPlace>(thing), way, 8)
        .SetEase(Ease::Linear)
        .OnWaypoint([this](int index) { notes.push_back(std::to_string(index)); });
    Pass(1);
    EXPECT_EQ(thing.place, glm::vec3(1, 0, 0));
    EXPECT_THAT(notes, ElementsAre("0"));
    Pass(2);
    EXPECT_EQ(thing.place, glm::vec3(2, 1, 0));
    EXPECT_THAT(notes, ElementsAre("0", "1"));
    Pass(5);
    EXPECT_EQ(thing.place, glm::vec3(2, 6, 0));
    EXPECT_THAT(notes, ElementsAre("0", "1", "2"));
}

TEST_F(TweenTest, SequenceLaysOutItsParts) {
    auto build = [&] {
        Sequence sequence;
        // On the time line "a" runs from 0 to 1 and "b", joined to it, from 0 to 0.5. The gap
        // lasts until 1.5, "c" runs until 2, and "d" is put at 0.25 without moving the others.
        sequence.Append(Widen(10, 1).OnEnd(Note("a")))
            .Join(Tween::Value(0, 1, 0.5f, nullptr).OnEnd(Note("b")))
            .AppendInterval(0.5f)
            .Append(Widen(0, 0.5f).OnStart(Note("c")))
            .InsertCallback(0.25f, Note("d"))
            .OnEnd(Note("end"));
        return sequence;
    };
    build();
    Pass(0.5, 2);
    EXPECT_FLOAT_EQ(thing.width, 5);
    Pass(0.75);
    EXPECT_FLOAT_EQ(thing.width, 10);
    Pass(0.5);
    EXPECT_FLOAT_EQ(thing.width, 5);
    Pass(0.25);
    std::vector<std::string> order{"d", "b", "a", "c", "end"};
    EXPECT_EQ(notes, order);

    notes.clear();
    build();
    Pass(5); // one long frame keeps the order
    EXPECT_EQ(notes, order);
    EXPECT_FLOAT_EQ(thing.width, 0);
}

TEST_F(TweenTest, SequenceRepeatsFromItsStart) {
    Sequence sequence;
    // A lap takes 2 seconds. At 1.5 the width is 10 + 2.5; at 2.5 it is 5, because the new lap
    // begins again from the width before the first.
    sequence.Append(Widen(10, 1)).Append(WidenBy(5, 1)).AppendCallback(Note("lap"));
    sequence.SetLoops(Tween::Forever);
    Pass(1.5);
    EXPECT_FLOAT_EQ(thing.width, 12.5f);
    Pass(1);
    EXPECT_FLOAT_EQ(thing.width, 5);
    EXPECT_EQ(notes.size(), 1u);
    Pass(6, 4);
    EXPECT_FLOAT_EQ(thing.width, 5);
    // At 8.5 seconds four laps have ended, although a frame of 1.5 seconds may cross the end of
    // one.
    EXPECT_EQ(notes.size(), 4u);

    sequence.Kill();
    thing.width = 0;
    Sequence back;
    back.Append(Widen(10, 1)).Append(Widen(20, 1)).SetLoops(2, true);
    Pass(2.5, 3);
    // The way back plays the time line in reverse: second 2.5 shows what second 1.5 did, 15, and
    // second 3.5 shows 5.
    EXPECT_FLOAT_EQ(thing.width, 15);
    Pass(1);
    EXPECT_FLOAT_EQ(thing.width, 5);
    Pass(0.5);
    EXPECT_NEAR(thing.width, 0, 1e-5);
    EXPECT_FALSE(back.IsAlive());
}

TEST_F(TweenTest, PausedTweensWait) {
    Tween tween = Widen(10, 1);
    Pass(0.5);
    tween.Pause();
    Pass(1);
    EXPECT_FLOAT_EQ(thing.width, 5);
    tween.Resume();
    Pass(0.25);
    EXPECT_FLOAT_EQ(thing.width, 7.5f);
    Clock::SetTimeScale(0);
    Pass(1);
    EXPECT_FLOAT_EQ(thing.width, 7.5f);
    // The scale belongs to the clock and not to the tween, so it is set back here.
    Clock::SetTimeScale(1);
    tween.Kill();
}

} // namespace
} // namespace Tallow
