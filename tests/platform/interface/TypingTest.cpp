/*
 * Checks typing into an input field and scrolling a long list, both made from templates on the
 * overlay canvas. Keys and letters are raised as SDL events and take effect with the next step, so
 * the helpers step after raising them. The list is moved through touches or by calling its drag
 * methods directly. Both fixtures create their widget in a member initialiser, which needs the
 * canvas made by the base constructor.
 */
#include "platform/interface/InputField.h"
#include "platform/interface/Layout.h"
#include "platform/interface/ScrollArea.h"
#include "tests/platform/interface/InterfaceTest.h"

#include <SDL_events.h>

namespace Tallow {
namespace {

class TypingTest : public InterfaceTest {
protected:
    TypingTest() {
        Step();
        field.Activate();
    }
    static void Type(std::string_view letters) {
        for (char letter : letters) {
            // One byte goes into each event, the rest stays zero and ends the string. Letters of
            // several bytes would be torn apart, so this takes plain ASCII.
            SDL_Event event{.text = {.type = SDL_TEXTINPUT, .text = {letter}}};
            Window::Input().Raise(event);
        }
        Step();
    }
    static void Key(SDL_Keycode key) {
        SDL_Event event{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = key}}};
        Window::Input().Raise(event);
        Step();
    }
    /// From the middle of the field, which is 500 wide with margins of 28.
    float Caret() { return field.Object().WorldToLocal(field.Object().Find("Caret")->Position()).x; }

    InputField& field = *Instantiate("ui/InputField", &Screen->Object()).Get<InputField>();
};

TEST_F(TypingTest, TheCaretStaysInsideTheField) {
    Step();
    EXPECT_NEAR(Caret(), -222, 1) << "at the start of an empty field";
    Type(std::string(60, 'w'));
    // Half of 500 less the margin of 28 is 222. Sixty letters are wider than the field, so the
    // text has to slide along while the caret stops at the margin.
    EXPECT_NEAR(Caret(), 222, 1);
    Key(SDLK_HOME);
    EXPECT_NEAR(Caret(), -222, 1);
}

TEST_F(TypingTest, DeleteTakesTheWholeCharacterBehindTheCaret) {
    field.SetValue("aëb");
    Key(SDLK_HOME);
    Key(SDLK_RIGHT);
    Key(SDLK_DELETE);
    // The letter ë takes more than one byte in UTF-8; removing a single byte would leave a broken
    // character.
    EXPECT_EQ(field.Value(), "ab");
}

TEST_F(TypingTest, AListenerMayShortenWhatWasTyped) {
    // The value is set from inside the field's own notice, while the letters of one frame are
    // still coming in.
    field.Changed() += [this](const std::string& value) { field.SetValue(Replace(value, " ", "")); };
    Type("a  b c");
    EXPECT_EQ(field.Value(), "abc");
}

TEST_F(TypingTest, EnterIsToldApartFromLeaving) {
    std::string entered;
    field.Entered() += [&](const std::string& value) { entered = value; };
    Type("go");
    field.Deactivate();
    // Leaving the field must not count as entering, or closing a window would send off what was
    // typed.
    EXPECT_EQ(entered, "");
    field.Activate();
    Key(SDLK_RETURN);
    EXPECT_EQ(entered, "go");
    EXPECT_FALSE(field.IsActive());
}

TEST_F(TypingTest, AFieldThatIsClosedGivesTheKeyboardBack) {
    field.Object().SetActive(false);
    // Checked before a step: the keyboard goes as soon as the object is closed.
    EXPECT_FALSE(SDL_IsTextInputActive());
    Type("x");
    EXPECT_EQ(field.Value(), "");
}

class LongListTest : public InterfaceTest {
protected:
    LongListTest() {
        for (int row = 0; row < 30; ++row) Instantiate("ui/Button", &list.Content()->Object());
    }
    ScrollArea& list = *Instantiate("ui/ScrollList", &Screen->Object()).GetAllInChildren<ScrollArea>().at(0);
};

TEST_F(LongListTest, APositionSetRightAfterFillingHolds) {
    // No frame has passed since the rows were added, so the position must outlast the layout that
    // follows.
    list.SetScrollPosition({0, 0.25f});
    Step(30);
    EXPECT_NEAR(list.ScrollPosition().y, 0.25f, 1e-3);
}

TEST_F(LongListTest, ASecondFingerDoesNotMoveIt) {
    list.SetScrollPosition({0, 0.5f});
    list.OnDragBegin({.Finger = 0, .Position = At(0, 0)});
    // The second finger moves 50 while the first rests; the list follows the first and stays.
    list.OnDragBegin({.Finger = 1, .Position = At(0, -150)});
    list.OnDrag({.Finger = 0, .Position = At(0, 0)});
    list.OnDrag({.Finger = 1, .Position = At(0, -100)});
    EXPECT_NEAR(list.ScrollPosition().y, 0.5f, 1e-3);
}

TEST_F(LongListTest, ClosedUnderTheFingerItComesBackInPlace) {
    list.SetScrollPosition({0, 1});
    Touch::Press(At(0, 0));
    // Stepping before each move gives it a frame of its own, since moves within one frame are
    // merged.
    for (float y : {0.f, -50.f, -200.f}) { // beyond its upper end
        Step();
        Touch::Move(At(0, y));
    }
    Step();
    EXPECT_GT(list.ScrollPosition().y, 1.01f);
    list.Object().SetActive(false);
    // The release comes while the list is closed, so it must forget the finger by itself and
    // return to its end at 1.
    Touch::Release();
    Step();
    list.Object().SetActive(true);
    Step(60);
    EXPECT_NEAR(list.ScrollPosition().y, 1, 1e-3);
}

} // namespace
} // namespace Tallow
