/*
 * Tests how touches become clicks, drags, moves and scrolls. The fixture sets up a camera, the
 * input services and a few things to touch; components and listeners add a word for each call to
 * one shared text, so a test compares both the events and their order. Stroke plays a whole touch
 * and returns what was heard, while Slide leaves the finger down for tests that end it in another
 * way. Heard empties the text, so each comparison starts afresh.
 */
#include "toolkit/input/InputSystem.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/Text.h"
#include "platform/interface/Collider.h"
#include "tests/platform/interface/InterfaceTest.h"
#include "toolkit/input/BasicInputGesters.h"

namespace Tallow {
namespace {

// Outside the fixture, because the components below write to it too and know nothing of the test.
std::string heardOfInput;
void HearOfInput(const std::string& what) { heardOfInput += (heardOfInput.empty() ? "" : ", ") + what; }

struct TouchedBarn : Component, IClickable, IPointerDown, IPointerUp {
    void OnClick(glm::vec2) override { HearOfInput("click " + Object().Name()); }
    void OnPointerDown() override { HearOfInput("press " + Object().Name()); }
    void OnPointerUp() override { HearOfInput("lift " + Object().Name()); }
};

struct DraggedCart : Component, IDraggable {
    void OnDragBegin() override { HearOfInput("begin"); }
    // Rounded, so that small errors from turning screen points into world points don't matter.
    void OnDrag(glm::vec3 to) override { HearOfInput(Format("drag {0}", std::lround(to.x))); }
    void OnDragEnd() override { HearOfInput("end"); }
};

REGISTER_COMPONENT(TouchedBarn);
REGISTER_COMPONENT(DraggedCart);

/// From left to right: a cart, a barn, an owl that is never blocked, and a panel of the interface.
class InputSystemTest : public InterfaceTest {
protected:
    const glm::vec2 Cart = At(-400, 0), Barn = At(0, 0), Owl = At(100, 0), Panel = At(600, 0),
                    Grass = At(0, 300);

    InputSystemTest() {
        SceneObject& eye = SceneObject::Create("MainCamera");
        eye.Add<Camera>();
        auto& cameras = eye.Add<CookingEventCamerasContainer>();
        // Fills by name a field that is otherwise unset on a component made in code. The cast is
        // unchecked, so the type must match that of the field.
        static_cast<Field<Handle<Camera>>&>(*cameras.FindField("WorldCamera")) = eye.Get<Camera>();
        Container& container = DIContainerShell::Container();
        container.RegisterInstance<ICamerasContainer>(&cameras);
        container.RegisterSingleton<InputRaycaster>();
        container.RegisterType<ICustomInput, MobileInput>();
        // Made after the cameras, raycaster and touch source are registered, so that it can find
        // them.
        Input = &SceneObject::Create("Input").Add<InputSystem>();
        container.RegisterInstance<InputSystem>(Input);

        Thing("cart", -400, 14).Add<DraggedCart>();
        Thing("barn", 0, 14).Add<TouchedBarn>();
        Thing("owl", 100, 15).Add<TouchedBarn>();
        AddArea("Panel", Screen->Object(), {600, 0}, {100, 100});

        Input->AddPointerDownListener([] { HearOfInput("down"); });
        Input->AddPointerUpListener([] { HearOfInput("up"); });
        Input->EmptyClick() += [] { HearOfInput("empty"); };
        Input->AddScrollListener([](float by) { HearOfInput(Format("scroll {0}", std::lround(by))); });
        Input->AddFreeMoveListener([](glm::vec2 by) { HearOfInput(Format("move {0}", std::lround(by.x))); });
        heardOfInput.clear();
    }
    ~InputSystemTest() { DIContainerShell::Clear(); }

    // The layer decides about blocking: 15 is the owl's and stays open, 14 does not.
    static SceneObject& Thing(std::string name, float x, int layer) {
        SceneObject& object = SceneObject::Create(std::move(name));
        object.SetLocalPosition({x, 0, 0});
        object.SetLayer(layer);
        object.Add<BoxCollider>();
        return object;
    }
    /// The finger goes down, moves right by so much in each frame, and stays.
    static void Slide(glm::vec2 point, std::vector<float> steps) {
        Touch::Press(point);
        Step();
        for (float step : steps) {
            // Adds up on the local copy of the point, so the steps are relative to each other and
            // not to the start.
            Touch::Move(point += glm::vec2(step, 0));
            Step();
        }
    }
    static std::string Heard() {
        // A few frames more, so that events that follow a touch only later are heard as well.
        Step(5);
        return std::exchange(heardOfInput, "");
    }
    static std::string Stroke(glm::vec2 point, std::vector<float> steps = {}) {
        Slide(point, std::move(steps));
        Touch::Release();
        return Heard();
    }

    InputSystem* Input;
};

TEST_F(InputSystemTest, OneFingerClicksDragsOrMoves) {
    EXPECT_EQ(Stroke(Barn), "press barn, down, click barn, up");
    // Two steps of 3 are still a click, but the single step of 4 below is not: what counts is the
    // movement in one frame, not only the sum. In the pan each step is small enough, yet twelve of
    // them are no click either.
    EXPECT_EQ(Stroke(Barn, {3, 3}), "press barn, down, move 3, move 3, click barn, up");
    EXPECT_EQ(Stroke(Barn, {4}), "press barn, down, move 4, lift barn, up");
    EXPECT_THAT(Stroke(Barn, std::vector<float>(12, 3)), testing::EndsWith("move 3, lift barn, up"))
        << "a pan";
    // From 49 to 52 the finger crosses from barn to owl, so the barn gets the press, the owl the
    // lift, and neither a click.
    EXPECT_EQ(Stroke(Barn + glm::vec2(49, 0), {3}), "press barn, down, move 3, lift owl, up");
    EXPECT_EQ(Stroke(Grass), "down, empty, up");
    // Positions are in the world: -400 - 100 = -500, then -600. While something is dragged, no
    // "move" is told.
    EXPECT_EQ(Stroke(Cart, {-100, -100}), "down, begin, drag -500, drag -600, end, empty, up");
    EXPECT_EQ(Stroke(Panel, {10}), "down, up");
}

TEST_F(InputSystemTest, BlocksMuteOnlyTheirOwn) {
    CommandsExecuter::Execute<BlockInputSystemClicksCommand>(true);
    // Down, up and the barn's own events are muted, while moving and the empty click go on.
    EXPECT_EQ(Stroke(Barn, {9}), "move 9, empty");
    EXPECT_EQ(Stroke(Owl), "press owl, click owl");
    CommandsExecuter::Execute<BlockInputSystemClicksCommand>(false);
    CommandsExecuter::Execute<BlockInputSystemMovementCommand>(true);
    EXPECT_EQ(Stroke(Grass, {9}), "down, empty, up");
    // Dragging is not movement in this sense: the cart still goes to -400 + 9 = -391.
    EXPECT_EQ(Stroke(Cart, {9}), "down, begin, drag -391, end, empty, up");

    Screen->Object().Get<GraphicRaycaster>()->Destroy();
    // Takes the place of the usual raycaster, so that the interface too goes dead while the input
    // is inactive, as the two checks of the panel show.
    Screen->Object().Add<CustomGraphicsRaycaster>();
    Input->SetInputActive(false);
    EXPECT_EQ(Stroke(Owl), "");
    EXPECT_THAT(NamesAt(Panel), testing::IsEmpty());
    Input->SetInputActive(true);
    EXPECT_THAT(NamesAt(Panel), testing::ElementsAre("Panel"));
}

TEST_F(InputSystemTest, APinchStartsWithoutAJumpAndTheWheelOnlyPinches) {
    Slide(Grass, {});
    // From 150 to 160 scrolls by -10 and from 400 to 390 by 10. The leap of 240 between them is
    // left out, as is the second finger's arrival.
    for (float apart : {150.f, 160.f, 400.f, 390.f}) {
        apart == 150 ? Touch::Press(Grass + glm::vec2(apart, 0), 1)
                     : Touch::Move(Grass + glm::vec2(apart, 0), 1);
        Step();
    }
    EXPECT_EQ(Heard(), "down, scroll -10, scroll 10");
    Touch::Reset();

    SceneObject::Create("Gestures").Add<MobileBasicInputGesters>().OnPointerDown +=
        [] { HearOfInput("raw"); };
    // Neither "down" nor "raw" may follow: a pinch from the wheel puts no finger on the screen.
    Touch::Pinch(Barn, 100);
    EXPECT_EQ(Heard(), "scroll -100");
}

TEST_F(InputSystemTest, ADragEndsHoweverItsFingerGoes) {
    Slide(Cart, {9});
    Touch::Cancel();
    // A cancelled touch ends the drag but brings neither the empty click nor "up".
    EXPECT_EQ(Heard(), "down, begin, drag -391, end");

    Slide(Cart, {9});
    Touch::Press(Grass, 1);
    Step();
    // The second finger has ended the drag already, so lifting the first must not end it twice.
    Touch::Release(0);
    EXPECT_EQ(Heard(), "down, begin, drag -391, end");
}

TEST_F(InputSystemTest, OutsideIsWhereNeitherColliderNorInterfaceIs) {
    int outside = 0;
    SceneObject::Create("Gestures").Add<MobileBasicInputGesters>().OnPointerDownOutside += [&] { ++outside; };
    // The barn has a collider and the panel belongs to the interface, so neither touch counts as
    // outside.
    for (glm::vec2 point : {Barn, Panel}) Stroke(point);
    EXPECT_EQ(outside, 0);
    Stroke(Grass);
    EXPECT_EQ(outside, 1);
}

} // namespace
} // namespace Tallow
