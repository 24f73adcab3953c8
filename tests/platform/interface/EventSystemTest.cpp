/*
 * Feeds touches, clicks and key events to the interface and checks who receives them and in what
 * order. Areas are placed around the middle of the Screen canvas; NamesAt lists what lies under a
 * point from the top down. Touch only notes what the finger does, and a Step lets the event system
 * act on it, so the two alternate. Feeler records the calls it gets, and Take hands them over and
 * empties the record for the next round.
 */
#include "platform/interface/Button.h"
#include "platform/interface/Collider.h"
#include "platform/interface/InputField.h"
#include "platform/interface/Mask.h"
#include "platform/interface/ScrollArea.h"
#include "platform/interface/Slider.h"
#include "tests/platform/interface/InterfaceTest.h"

#include <SDL_events.h>

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Writes down what pointers do to it.
class Feeler : public Component, public IPressHandler, public IClickHandler, public IHoverHandler {
public:
    void OnPointerDown(const PointerEvent&) override { Log.push_back("down"); }
    void OnPointerUp(const PointerEvent&) override { Log.push_back("up"); }
    void OnPointerClick(const PointerEvent&) override { Log.push_back("click"); }
    void OnPointerEnter(const PointerEvent&) override { Log.push_back("enter"); }
    void OnPointerExit(const PointerEvent&) override { Log.push_back("exit"); }
    std::vector<std::string> Take() { return std::exchange(Log, {}); }
    std::vector<std::string> Log;
};
REGISTER_COMPONENT(Feeler);

class EventSystemTest : public InterfaceTest {};

TEST_F(EventSystemTest, TheUppermostComesFirst) {
    auto& panel = AddArea("Panel", Screen->Object(), {}, {400, 400});
    auto& icon = AddArea("Icon", panel.Object(), {}, {100, 100});
    AddArea("Cover", Screen->Object(), {}, {50, 50});
    auto& window = AddCanvas("Window", &Screen->Object());
    AddArea("Sheet", window.Object(), {}, {50, 50});
    EXPECT_THAT(NamesAt(At(0, 0)), ElementsAre("Sheet", "Cover", "Icon", "Panel"));
    EXPECT_THAT(NamesAt(At(60, 0)), ElementsAre("Panel"));
    EXPECT_THAT(NamesAt(At(300, 0)), IsEmpty());

    // An order of -1 puts the window under its parent's areas. The panel changes places with the
    // cover, and the icon, no longer a target, drops out of the list.
    window.SetSortingOrder(-1);
    panel.Object().SetSiblingIndex(1); // above the cover
    icon.SetTarget(false);
    EXPECT_THAT(NamesAt(At(0, 0)), ElementsAre("Panel", "Cover", "Sheet"));

    // The layer counts before the order, so the sheet comes first in spite of its -1.
    window.SetSortingLayer("ActiveUI");
    EXPECT_THAT(NamesAt(At(0, 0)), ElementsAre("Sheet", "Panel", "Cover"));

    window.Object().Get<GraphicRaycaster>()->SetEnabled(false);
    panel.Object().Add<CanvasGroup>().SetBlocksRaycasts(false);
    EXPECT_THAT(NamesAt(At(0, 0)), ElementsAre("Cover"));
}

TEST_F(EventSystemTest, WhatAMaskHidesCantBeTouched) {
    auto& outer = AddArea("Outer", Screen->Object(), {}, {200, 200});
    outer.Object().Add<Mask>();
    auto& inner = AddArea("Inner", outer.Object(), {100, 0}, {200, 50});
    inner.Object().Add<Mask>();
    AddArea("Row", inner.Object(), {}, {500, 500});
    EXPECT_THAT(NamesAt(At(50, 0)), ElementsAre("Row", "Inner", "Outer"));
    // Nested masks cut together: this point is in the outer mask but above the inner one, which
    // ends at y = 25. The next, at x = 150, is in the inner but beyond the outer.
    EXPECT_THAT(NamesAt(At(50, 50)), ElementsAre("Outer"));
    EXPECT_THAT(NamesAt(At(150, 0)), IsEmpty());
}

TEST_F(EventSystemTest, AClickIsDownAndUpOnTheSameObject) {
    auto& button = AddArea("Button", Screen->Object(), {}, {200, 100});
    auto& feeler = button.Object().Add<Feeler>();
    AddArea("Label", button.Object(), {}, {100, 50});
    AddArea("Other", Screen->Object(), {300, 0}, {100, 100});

    Click(At(0, 0)); // on the label, which leaves it to its parent
    EXPECT_THAT(feeler.Take(), ElementsAre("enter", "down", "up", "click", "exit"));

    Touch::Press(At(0, 0));
    Step();
    // Moving off ends the hover at once, but the release still goes to the object that was
    // pressed, without a click.
    Touch::Move(At(300, 0));
    Step();
    Touch::Release();
    Step();
    EXPECT_THAT(feeler.Take(), ElementsAre("enter", "down", "exit", "up"));

    Touch::Press(At(0, 0));
    Step();
    // Switching off in the middle of a press lets go of the object right away, without another
    // Step, so no control stays pressed.
    Events->SetEnabled(false);
    EXPECT_THAT(feeler.Take(), ElementsAre("enter", "down", "up", "exit"));
    Touch::Release();
    Step();
    Click(At(0, 0));
    EXPECT_THAT(feeler.Take(), IsEmpty());
    EXPECT_TRUE(EventSystem::IsOverInterface());
}

TEST_F(EventSystemTest, AButtonMaySwitchInputOffOrEndItself) {
    auto& area = AddArea("Button", Screen->Object(), {}, {200, 100});
    auto& button = area.Object().Add<Button>();
    int clicks = 0;
    button.Clicked() += [&] {
        ++clicks;
        Events->SetEnabled(false);
        // Last in the handler, since the button and its object may not be used after this.
        button.Object().Destroy();
    };
    Click(At(0, 0));
    Events->SetEnabled(true);
    Click(At(0, 0));
    EXPECT_EQ(clicks, 1);
}

TEST_F(EventSystemTest, LockedControlsStayQuiet) {
    auto& group = AddArea("Group", Screen->Object(), {}, {400, 400}).Object().Add<CanvasGroup>();
    auto& toggle = AddArea("Toggle", group.Object(), {}, {100, 100}).Object().Add<Toggle>();
    // Were both systems to act on one click, the toggle would flip twice and end up off.
    SceneObject::Create("OfAnotherScene").Add<EventSystem>(); // must not switch it back
    Click(At(0, 0));
    EXPECT_TRUE(toggle.IsOn());
    group.SetInteractable(false);
    Click(At(0, 0));
    EXPECT_TRUE(toggle.IsOn());
    group.SetInteractable(true);
    toggle.SetInteractable(false);
    Click(At(0, 0));
    EXPECT_TRUE(toggle.IsOn());
}

TEST_F(EventSystemTest, AListIsDraggedByItsRowsAndComesToRestAtItsEnds) {
    auto& view = AddArea("View", Screen->Object(), {}, {300, 400});
    auto& content = AddArea("Content", view.Object(), {}, {300, 1000});
    // Hung by its upper edge, the content's position tells how far the list is scrolled. Its
    // middle lies at 200 - 500 = -300, so the row, 400 above that, is at y = 100, where the press
    // goes.
    RectangleOf(content).SetAnchors({{0.5f, 1}, {0.5f, 1}});
    RectangleOf(content).SetPivot({0.5f, 1});
    auto& feeler = AddArea("Row", content.Object(), {0, 400}, {300, 100}).Object().Add<Feeler>();
    auto& list = view.Object().Add<ScrollArea>();
    list.SetContent(&RectangleOf(content));
    EXPECT_EQ(list.ScrollPosition().y, 1);

    const glm::vec2 row = At(0, 100);
    Touch::Press(row);
    Step();
    for (int i = 1; i <= 10; ++i) {
        Touch::Move(row + glm::vec2(0, 10 * i));
        Step();
    }
    // The finger went 100 units, of which the first 20 passed before the drag began.
    EXPECT_NEAR(RectangleOf(content).Position().y, 80, 0.1); // it follows from where the press became a drag
    Touch::Release();
    Step(20);
    EXPECT_THAT(feeler.Take(), ElementsAre("enter", "down", "up", "exit")) << "No click after a drag";
    EXPECT_GT(RectangleOf(content).Position().y, 150) << "It doesn't roll on";

    list.SetScrollPosition({0, 0});
    // The lower end: 1000 of content less 400 of view is 600. The position of 900 set next is out
    // of range and has to come back there.
    EXPECT_NEAR(RectangleOf(content).Position().y, 600, 0.01);
    RectangleOf(content).SetPosition({0, 900}); // beyond its end
    Step(60);
    EXPECT_NEAR(RectangleOf(content).Position().y, 600, 0.01);
}

TEST_F(EventSystemTest, ASliderFollowsTheFinger) {
    auto& area = AddArea("Slider", Screen->Object(), {}, {400, 40});
    auto& fill = AddArea("Fill", area.Object(), {}, {0, 40});
    auto& slider = area.Object().Add<Slider>();
    slider.SetFill(&RectangleOf(fill));
    slider.SetRange(0, 8);
    Read(slider, R"({"Whole": true})");
    // Outside the range, so it can't be mistaken for a value told by the slider.
    float told = -1;
    slider.Changed() += [&](float value) { told = value; };
    // 110 of 400 units from the left gives 0.275 * 8 = 2.2, a whole 2. The later move goes past
    // the right end and is held at 8.
    Touch::Press(At(-90, 0));
    Step();
    EXPECT_EQ(told, 2);
    Touch::Move(At(500, 0));
    Step();
    EXPECT_EQ(slider.Value(), 8);
    EXPECT_EQ(RectangleOf(fill).Size().x, 400);
}

TEST_F(EventSystemTest, CollidersAreTouchedThroughTheCameraThatSeesThem) {
    auto& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.Object().Add<PhysicsRaycaster>();
    camera.Object().SetPosition({1000, 0, -10});
    camera.SetOrthographicSize(270); // twice as near as the interface
    SceneObject& house = SceneObject::Create("House");
    house.SetPosition({1100, 0, 1});
    auto& walls = house.Add<PolygonCollider>();
    // An outer ring and an inner one, run the other way round, in a single list. The seam between
    // them is passed there and back and encloses nothing.
    walls.SetPoints({{-50, -50},
                     {50, -50},
                     {50, 50},
                     {-50, 50},
                     {-50, -50},
                     {-20, -20},
                     {-20, 20},
                     {20, 20},
                     {20, -20},
                     {-20, -20}});
    auto& feeler = house.Add<Feeler>();
    SceneObject& tree = SceneObject::Create("Tree");
    tree.SetPosition({1140, 0, 0});
    tree.Add<CircleCollider>();

    // Two pixels make a unit here, so 130 is x = 1000 + 65, which is 35 left of the house's middle
    // and in its wall. 200 falls into the hole, and at 270 the tree comes first because its z is
    // nearer to the camera.
    EXPECT_THAT(NamesAt(At(130, 0)), ElementsAre("House"));
    EXPECT_THAT(NamesAt(At(200, 0)), ElementsAre("Tree")) << "The house has a hole there";
    EXPECT_THAT(NamesAt(At(270, 0)), ElementsAre("Tree", "House"));
    Click(At(130, 0));
    EXPECT_THAT(feeler.Take(), ElementsAre("enter", "down", "up", "click", "exit"));
    EXPECT_FALSE(EventSystem::IsOverInterface());

    // The interface lies above the scene: a panel without a handler is enough to keep the click
    // from the house.
    AddArea("Panel", Screen->Object(), {130, 0}, {10, 10});
    Click(At(130, 0));
    EXPECT_THAT(feeler.Take(), IsEmpty());
    // Bit 1 alone, so what is on layer 0 isn't seen and can't be touched either.
    camera.SetCullingMask(2);
    EXPECT_THAT(NamesAt(At(270, 0)), IsEmpty());
    house.SetLayer(1);
    EXPECT_THAT(NamesAt(At(270, 0)), ElementsAre("House"));
}

TEST_F(EventSystemTest, AColliderScaledToNothingIsNowhere) {
    SceneObject& bubble = SceneObject::Create("Bubble");
    bubble.Add<CircleCollider>();
    EXPECT_TRUE(Collider::Find({10, 0, 0}));
    // A scale of nought has no inverse, so no point can be carried back into the circle's own
    // space.
    bubble.SetLocalScale({0, 0, 1});
    EXPECT_FALSE(Collider::Find({10, 0, 0}));
}

TEST_F(EventSystemTest, AFieldTakesWhatThePlayerTypes) {
    auto& field = AddArea("Name", Screen->Object(), {}, {400, 60}).Object().Add<InputField>();
    Read(field, R"({"Limit": 5})");
    auto type = [](const char* text) {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        // The event starts out zeroed and the last byte is never written, so the text always ends
        // with a zero.
        std::strncpy(event.text.text, text, sizeof event.text.text - 1);
        Window::Input().Raise(event);
    };
    auto press = [](SDL_Keycode key) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = key;
        Window::Input().Raise(event);
    };
    type("x"); // not yet its turn
    Click(At(0, 0));
    type("Öя");
    // The caret goes by characters, not bytes: it now stands between two letters of two bytes
    // each.
    press(SDLK_LEFT);
    type("ab");
    EXPECT_EQ(field.Value(), "Öabя");
    press(SDLK_BACKSPACE);
    press(SDLK_END);
    press(SDLK_BACKSPACE);
    EXPECT_EQ(field.Value(), "Öa");
    // The limit counts characters too, so three more fit and the rest is dropped.
    type("cdefg");
    EXPECT_EQ(field.Value(), "Öacde");

    std::string ended;
    field.Ended() += [&](const std::string& value) { ended = value; };
    // A click elsewhere ends the typing and reports the value.
    Click(At(400, 400));
    EXPECT_EQ(ended, "Öacde");
    EXPECT_FALSE(field.IsActive());
}

} // namespace
} // namespace Tallow
