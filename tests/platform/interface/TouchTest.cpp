/*
 * Checks how presses, moves and releases, whether called directly or raised as SDL mouse events,
 * turn into finger phases frame by frame. Input given between two frames waits in line, and Next
 * steps one frame and writes down the fingers it finds. The order of the expectations is therefore
 * part of each test: one call of Next more or less shifts those after it.
 */
#include "platform/interface/Touch.h"
#include "tests/platform/interface/InterfaceTest.h"

#include <SDL_events.h>

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TouchTest : public InterfaceTest {
protected:
    /// The fingers of the next frame, as "number phase x y".
    static std::vector<std::string> Next() {
        // Indexed by the phase's number, so the order must match that of the enumeration.
        static const char* const phases[]{"began", "moved", "stationary", "ended", "canceled"};
        Step();
        std::vector<std::string> fingers;
        for (const Finger& finger : Touch::Fingers())
            fingers.push_back(Format("{0} {1} {2} {3}", finger.Id, phases[int(finger.Phase)],
                                     finger.Position.x, finger.Position.y));
        return fingers;
    }
};

TEST_F(TouchTest, AQuickTapStillHasAllItsPhases) {
    Touch::Press({10, 10});
    Touch::Move({20, 10});
    Touch::Move({30, 10});
    Touch::Release();
    Touch::Press({50, 50});
    EXPECT_THAT(Next(), ElementsAre("0 began 10 10"));
    // Both moves fall into one frame, 10 to 30, hence the delta of 20. The second press has to
    // wait until the first finger has ended.
    EXPECT_THAT(Next(), ElementsAre("0 moved 30 10"));
    EXPECT_EQ(Touch::Fingers()[0].Delta, glm::vec2(20, 0));
    EXPECT_THAT(Next(), ElementsAre("0 ended 30 10"));
    EXPECT_THAT(Next(), ElementsAre("0 began 50 50"));
    EXPECT_THAT(Next(), ElementsAre("0 stationary 50 50"));
}

TEST_F(TouchTest, FurtherFingersCanBeSwitchedOff) {
    Touch::Press({1, 1});
    Touch::Press({2, 2}, 1);
    EXPECT_THAT(Next(), ElementsAre("0 began 1 1", "1 began 2 2"));
    Touch::SetMultiTouch(false);
    // Finger 0 goes on undisturbed; the further one is canceled, and a new press by finger 2 is
    // ignored.
    EXPECT_THAT(Next(), ElementsAre("0 stationary 1 1", "1 canceled 2 2"));
    Touch::Press({3, 3}, 2);
    EXPECT_THAT(Next(), ElementsAre("0 stationary 1 1"));
}

TEST_F(TouchTest, AScreenThatChangesItsSizeTakesTheFingersAway) {
    Touch::Press({10, 10});
    Next();
    Window::Open({.size = {960, 540}, .isDrawing = false});
    Touch::Move({300, 10});
    // Canceled at its last place: the move made after the change is dropped.
    EXPECT_THAT(Next(), ElementsAre("0 canceled 10 10"));
    EXPECT_THAT(Next(), IsEmpty());
    Touch::Press({20, 20});
    EXPECT_THAT(Next(), ElementsAre("0 began 20 20"));
}

TEST_F(TouchTest, TheMouseIsAFingerAndItsWheelAPinch) {
    SDL_Event event{};
    event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 100, .y = 80};
    Window::Input().Raise(event);
    // SDL counts y from the top, touches from the bottom: 1080 - 80 = 1000.
    EXPECT_THAT(Next(), ElementsAre("0 began 100 1000"));
    event.button.type = SDL_MOUSEBUTTONUP;
    Window::Input().Raise(event);
    EXPECT_THAT(Next(), ElementsAre("0 ended 100 1000"));

    event.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = 1};
    Window::Input().Raise(event);
    // One notch of the wheel is played over several frames: finger 0 rests at the mouse, finger 1
    // begins 300 to its right and moves 100 further, then both end.
    EXPECT_THAT(Next(), IsEmpty());
    EXPECT_THAT(Next(), ElementsAre("0 began 100 1000"));
    EXPECT_THAT(Next(), ElementsAre("0 stationary 100 1000", "1 began 400 1000"));
    EXPECT_THAT(Next(), ElementsAre("0 stationary 100 1000", "1 moved 500 1000"));
    EXPECT_THAT(Next(), ElementsAre("0 ended 100 1000", "1 ended 500 1000"));
}

} // namespace
} // namespace Tallow
